import { useRef, useState } from 'react';

import type { FormComponentProps, FormHandle } from './engine/types';
import type { ReadOnlyItem } from './items/custom';
import type { FormItem, FormItems, ItemFields } from './types';

export type FormState<Items = FormItems> = {
  items: Items;
  /** For `<FormComponent {...form.props} />`; the items stand one under the other unless an `order` follows. */
  props: FormComponentProps;
  /** Changes fields of items from outside, without a check. */
  change: (fields: Record<string, ItemFields>) => void;
  /** Checks the items and marks what is wrong. Their values by id, or null when one is not valid. */
  validate: () => ValuesOf<Items> | null;
};

/** What a checked form hands over. Only a field with a "?" in the form's type may be missing or stay empty. */
export type ValuesOf<Items> = string extends keyof Items
  ? Record<string, unknown>
  : { [ID in keyof Items]: undefined extends Items[ID] ? Held<Items[ID]> : NonNullable<Held<Items[ID]>> };

type Held<Item> = Item extends { value?: infer Value } ? Value : undefined;

/** Holds the items of a screen's own small form: `useFormItems(() => [{ id: 'email', type: 'email' }])`. */
export function useFormItems<Items extends object = FormItems>(
  initial: () => readonly NoInfer<ItemDefinition<Items>>[],
  formName = 'default',
): FormState<Items> {
  const [items, setItems] = useState(() => dataObjectCreator(initial() as readonly FormItem[]));
  const [order] = useState(() => Object.keys(items));
  const ref = useRef<FormHandle>(null);

  const onDataChange = (_: string, changed: FormItems) => setItems((held) => ({ ...held, ...changed }));
  return {
    items: items as Items,
    props: { ref, formName, data: items, order, onDataChange },
    change: (fields) =>
      setItems((held) => dataObjectCreator(Object.values(held).map((item) => ({ ...item, ...fields[item.id] })))),
    validate: () => (ref.current?.validateTargetData()?.validatedData as ValuesOf<Items> | undefined) ?? null,
  };
}

/** The definition of one of these items. */
export type ItemDefinition<Items> = string extends keyof Items
  ? FormItem
  :
      | { [ID in keyof Items & string]-?: NonNullable<Items[ID]> & { id: ID } & Filled<Items[ID]> }[keyof Items &
          string]
      | ReadOnlyItem;

type Filled<Item> = undefined extends Item ? unknown : { optional?: false };

/** Items by their ids. Where a form has named the types of its fields, each has to be defined as that type. */
export const dataObjectCreator = <Items extends object = FormItems>(items: readonly NoInfer<ItemDefinition<Items>>[]) =>
  Object.fromEntries(items.map((item) => [item.id, item])) as Items;
