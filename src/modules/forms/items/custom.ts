import type { ItemBase } from '../types';

/** `CustomFields` are additional fields that only the item's `component` uses. */
export type CustomItem<Value = unknown, CustomFields = Record<string, unknown>> = ItemBase<Value> & {
  type: 'custom';
} & CustomFields;

/** A custom item without a value, such as a text between two fields. */
export type ReadOnlyItem = CustomItem<never>;
