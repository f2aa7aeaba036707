import type { ItemBase } from '../types';

/**
 * An item that is rendered by its own `component`. `CustomFields` are additional fields that only this component uses.
 */
export type CustomItem<Value = unknown, CustomFields = Record<string, unknown>> = ItemBase<Value> & {
  type: 'custom';
} & CustomFields;

/** A custom item without a value, such as a text between two fields. */
export type ReadOnlyItem = CustomItem<never>;
