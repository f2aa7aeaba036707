import type { ItemBase } from '../types';

/** An item that its own `component` draws, and in which that keeps whatever it needs. */
export type CustomItem<Value = unknown, Own = Record<string, unknown>> = ItemBase<Value> & { type: 'custom' } & Own;

/** One that only shows something. */
export type ReadOnlyItem = CustomItem<never>;
