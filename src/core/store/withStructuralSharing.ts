import type { Action } from './createReducer';

/**
 * For a slice that polls fill: the reducer keeps each part of its state in which nothing is new, so that a poll that
 * brings what is known draws and saves nothing.
 */
export const withStructuralSharing =
  <State, Known extends Action>(reducer: (state: State | undefined, action: Known) => State) =>
  (state: State | undefined, action: Known): State =>
    keepKnown(state, reducer(state, action)) as State;

type Parts = Record<string, unknown>;

const hasParts = (value: unknown): value is Parts => typeof value === 'object' && value !== null;

function keepKnown(known: unknown, next: unknown): unknown {
  if (known === next || !hasParts(known) || !hasParts(next) || Array.isArray(known) !== Array.isArray(next))
    return next;
  const parts = Object.entries(next).map(([key, part]) => [key, keepKnown(known[key], part)] as const);
  const isKnown =
    parts.length === Object.keys(known).length &&
    parts.every(([key, part]) => Object.hasOwn(known, key) && part === known[key]);
  if (isKnown) return known;
  return Array.isArray(next) ? parts.map(([, part]) => part) : Object.fromEntries(parts);
}
