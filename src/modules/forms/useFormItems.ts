import { useRef, useState } from 'react';

import type { FormComponentProps, FormHandle } from './engine/types';
import type { ReadOnlyItem } from './items/custom';
import type { FormItem, FormItems, ItemFields } from './types';

export type FormState<Items = FormItems> = {
  items: Items;
  props: FormComponentProps;
  /** Changes properties of form items, such as `value`, without validating the items. */
  change: (fieldsByID: Record<string, ItemFields>) => void;
  /** Returns the values by item id, or null if any item is invalid. */
  validate: () => ValuesOf<Items> | null;
};

/** The values of a valid form, by item id. Only items that `Items` declares with "?" can be empty. */
export type ValuesOf<Items> = string extends keyof Items
  ? Record<string, unknown>
  : { [ID in keyof Items]: undefined extends Items[ID] ? ItemValue<Items[ID]> : NonNullable<ItemValue<Items[ID]>> };

type ItemValue<Item> = Item extends { value?: infer Value } ? Value : undefined;

/**
 * Keeps the items of a form, and returns the props for its `FormComponent`:
 *
 * `const form = useFormItems<{ email: EmailItem }>(() => [{ id: 'email', type: 'email' }]);`
 * `return <FormComponent {...form.props} />;`
 */
export function useFormItems<Items extends object = FormItems>(
  createItems: () => readonly NoInfer<ItemDefinition<Items>>[],
  formName = 'default',
): FormState<Items> {
  const [items, setItems] = useState(() => dataObjectCreator(createItems() as readonly FormItem[]));
  const [order] = useState(() => Object.keys(items));
  const formRef = useRef<FormHandle>(null);

  const handleDataChange = (_targetData: string, changedItems: FormItems) =>
    setItems((previousItems) => ({ ...previousItems, ...changedItems }));
  const change = (fieldsByID: Record<string, ItemFields>) =>
    setItems((previousItems) => {
      const changedItems = Object.values(previousItems).map((item) => ({ ...item, ...fieldsByID[item.id] }));
      return dataObjectCreator(changedItems);
    });
  const validate = () => {
    const result = formRef.current?.validateTargetData();
    return (result?.validatedData as ValuesOf<Items> | undefined) ?? null;
  };
  return {
    items: items as Items,
    props: { ref: formRef, formName, data: items, order, onDataChange: handleDataChange },
    change,
    validate,
  };
}

/** An item of the form. If `Items` declares item ids, other ids are only allowed for read-only items. */
export type ItemDefinition<Items> = string extends keyof Items
  ? FormItem
  :
      | {
          [ID in keyof Items & string]-?: NonNullable<Items[ID]> & { id: ID } & RequiredSetting<Items[ID]>;
        }[keyof Items & string]
      | ReadOnlyItem;

/** An item is required unless its type includes `undefined`. A required item can't have `optional: true`. */
type RequiredSetting<Item> = undefined extends Item ? unknown : { optional?: false };

export const dataObjectCreator = <Items extends object = FormItems>(items: readonly NoInfer<ItemDefinition<Items>>[]) =>
  Object.fromEntries(items.map((item) => [item.id, item])) as Items;
