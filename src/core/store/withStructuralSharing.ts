import type { Action } from './createReducer';

/**
 * Wraps a reducer so that unchanged parts of the state stay the same objects. For slices that are filled by polling: a
 * response without any changes then neither renders components nor saves the slice again.
 */
export const withStructuralSharing =
  <State, SliceAction extends Action>(reducer: (state: State | undefined, action: SliceAction) => State) =>
  (state: State | undefined, action: SliceAction): State =>
    reuseUnchangedParts(state, reducer(state, action)) as State;

type ObjectOrArray = Record<string, unknown>;

const isObjectOrArray = (value: unknown): value is ObjectOrArray => typeof value === 'object' && value !== null;

const hasSameEntries = (object: ObjectOrArray, entries: (readonly [string, unknown])[]) =>
  entries.length === Object.keys(object).length &&
  entries.every(([key, value]) => Object.hasOwn(object, key) && object[key] === value);

/** Returns `newValue`, but with the previous objects for all parts that haven't changed. */
function reuseUnchangedParts(previousValue: unknown, newValue: unknown): unknown {
  if (previousValue === newValue) return newValue;
  if (!isObjectOrArray(previousValue) || !isObjectOrArray(newValue)) return newValue;
  const haveSameType = Array.isArray(previousValue) === Array.isArray(newValue);
  if (!haveSameType) return newValue;

  const mergedEntries = Object.entries(newValue).map(
    ([key, value]) => [key, reuseUnchangedParts(previousValue[key], value)] as const,
  );
  // Each unchanged entry is now the previous object, so `hasSameEntries` can compare the entries with `===`.
  const isUnchanged = hasSameEntries(previousValue, mergedEntries);
  if (isUnchanged) return previousValue;
  return Array.isArray(newValue) ? mergedEntries.map(([, value]) => value) : Object.fromEntries(mergedEntries);
}
