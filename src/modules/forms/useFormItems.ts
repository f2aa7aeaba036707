import { useState } from 'react';

import type { PendingWrites } from './pendingWrites';
import type { FormItem, FormItems, SetValue } from './types';
import { validateItem } from './validateItem';

export type HeldForm = {
  items: FormItems;
  setValue: SetValue;
  pendingWrites: PendingWrites;
  /** Changes fields of items from outside, without a check. */
  change: (fields: Record<string, Partial<FormItem>>) => void;
  /** Checks these items, or all, and marks what is wrong. Their values by id, or null when one is not valid. */
  validate: (order?: readonly string[]) => Record<string, unknown> | null;
};

/**
 * The items of a small form whose screen holds them itself:
 * `const form = useFormItems(() => [{ id: 'email', type: 'email', label: 'Email' }]);`, drawn by `FormColumn`.
 */
export function useFormItems(initial: () => readonly FormItem[]): HeldForm {
  const [items, setItems] = useState(() => byID(initial()));
  const [form] = useState(() => holdItems(items, setItems));
  return { ...form, items };
}

const byID = (items: readonly FormItem[]): FormItems => Object.fromEntries(items.map((item) => [item.id, item]));

function holdItems(start: FormItems, show: (items: FormItems) => void): Omit<HeldForm, 'items'> {
  // A press on a button checks what was written in the same moment, when the state doesn't hold it yet.
  let items = start;
  const pendingWrites: PendingWrites = new Set();

  const update = (changed: readonly FormItem[]) => {
    items = { ...items, ...byID(changed) };
    show(items);
  };
  const checked = (item: FormItem) => ({ ...item, ...validateItem(item, items) });

  return {
    pendingWrites,
    setValue: (_, id) => (value, fields, skipCheck) => {
      const item = { ...items[id], id, value, ...fields };
      update([skipCheck ? item : checked(item)]);
    },
    change: (fields) => update(Object.entries(fields).map(([id, its]) => ({ ...items[id], id, ...its }))),
    validate: (order = Object.keys(items)) => {
      for (const write of pendingWrites) write();
      const results = order.flatMap((id) => items[id] ?? []).map(checked);
      update(results);
      return results.every(({ valid }) => valid)
        ? Object.fromEntries(results.map((item) => [item.id, item.value]))
        : null;
    },
  };
}
