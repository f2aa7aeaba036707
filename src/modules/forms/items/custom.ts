import type { FormsOwn, ItemBase } from '../types';

/** An item that its own `component` draws, and in which that keeps whatever it needs. */
export type CustomItem<Value = FormsOwn, Own = Record<string, FormsOwn>> = ItemBase<Value> & { type: 'custom' } & Own;
