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

/** Returns `newValue`, but with the previous objects for all parts that haven't changed. */
function reuseUnchangedParts(previousValue: unknown, newValue: unknown): unknown {
  if (previousValue === newValue) return newValue;
  if (!isObjectOrArray(previousValue) || !isObjectOrArray(newValue)) return newValue;
  const haveSameType = Array.isArray(previousValue) === Array.isArray(newValue);
  if (!haveSameType) return newValue;

  // Reuse the previous objects of unchanged entries, so that the comparison below can use `===`.
  const newEntries = Object.entries(newValue).map(
    ([key, value]) => [key, reuseUnchangedParts(previousValue[key], value)] as const,
  );
  const hasSameLength = newEntries.length === Object.keys(previousValue).length;
  const isUnchanged =
    hasSameLength &&
    newEntries.every(([key, value]) => Object.hasOwn(previousValue, key) && value === previousValue[key]);
  if (isUnchanged) return previousValue;
  return Array.isArray(newValue) ? newEntries.map(([, value]) => value) : Object.fromEntries(newEntries);
}
