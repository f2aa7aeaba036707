import { useRef, useState } from 'react';

import type { FormComponentProps, FormHandle } from './engine/types';
import type { FormItem, FormItems, FormsOwn, ItemFields } from './types';

export type HeldForm = {
  items: FormItems;
  /** For `<FormComponent {...form.props} />`; the items stand one under the other unless an `order` follows. */
  props: FormComponentProps;
  /** Changes fields of items from outside, without a check. */
  change: (fields: Record<string, ItemFields>) => void;
  /** Checks the items and marks what is wrong. Their values by id, or null when one is not valid. */
  validate: () => Record<string, FormsOwn> | null;
};

/** Holds the items of a screen's own small form: `useFormItems(() => [{ id: 'email', type: 'email' }])`. */
export function useFormItems(initial: () => readonly FormItem[], formName = 'default'): HeldForm {
  const [items, setItems] = useState(() => dataObjectCreator(initial()));
  const [order] = useState(() => Object.keys(items));
  const ref = useRef<FormHandle>(null);

  const onDataChange = (_: string, changed: FormItems) => setItems((held) => ({ ...held, ...changed }));
  return {
    items,
    props: { ref, formName, data: items, order, onDataChange },
    change: (fields) =>
      setItems((held) => dataObjectCreator(Object.values(held).map((item) => ({ ...item, ...fields[item.id] })))),
    validate: () => ref.current?.validateTargetData()?.validatedData ?? null,
  };
}

/** Items by their ids. */
export const dataObjectCreator = (items: readonly FormItem[]): FormItems =>
  Object.fromEntries(items.map((item) => [item.id, item]));
