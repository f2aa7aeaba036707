/** Shared empty values. A default that is a new object in each render would cause unnecessary renders. */
export const EMPTY_VALUES = Object.freeze({
  object: Object.freeze({}) as Record<string, never>,
  array: Object.freeze([]) as unknown as never[],
  emptyFunction: (..._: unknown[]): void => {},
  /** @unused */
  nullFunction: (): null => null,
  /** @unused */
  emptyCurryFunction: () => (): void => {},
  /** @unused */
  emptyMap: new Map<never, never>(),
});

/** Creates an object in which each value equals its key: ['A', 'B'] becomes { A: 'A', B: 'B' }. */
export const toObjectEnum = <Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { [N in Name]: N };

type AdditionalFieldNames<Expected, Value> = Exclude<keyof Value, keyof Expected>;

/**
 * Makes the compiler reject an object with additional fields, because the back end would ignore them. With
 * `function save<Given extends Person>(person: Exact<Person, Given>)`, a `shoeSize` causes an error if `Person` doesn't
 * have this field.
 */
export type Exact<Expected, Value> = Value & Record<AdditionalFieldNames<Expected, Value>, never>;

/**
 * Creates an object with the key "prefix_name" for each value of `names`. All keys get the same value. If `value` is a
 * function, it is called for each key.
 * @unused
 */
export const spreadNewVal = <Value>(prefix: string, names: Record<string, string>, value: Value | (() => Value)) =>
  Object.fromEntries(
    Object.values(names).map((name) => [`${prefix}_${name}`, value instanceof Function ? value() : value]),
  );

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Returns the object without the key. If the object doesn't have the key, returns the same object. */
export function omit<Value>(object: Record<string, Value>, key: string): Record<string, Value> {
  if (!Object.hasOwn(object, key)) return object;
  const { [key]: _, ...otherEntries } = object;
  return otherEntries;
}

/**
 * Returns the value for a key that comes from outside the app. Inherited properties such as "constructor" count as
 * missing.
 */
export const getValueByKey = <Value>(object: Readonly<Record<string, Value>>, key: unknown): Value | undefined =>
  typeof key === 'string' && Object.hasOwn(object, key) ? object[key] : undefined;

export const clamp = (value: number, min: number, max: number): number => Math.min(max, Math.max(min, value));

/**
 * Whether the value contains all expected fields, including those of nested objects. An object can have other fields
 * too, so an expected `{}` matches every value. A list must have exactly the expected number of items.
 */
export function isMatch(value: unknown, expected: unknown): boolean {
  const isExpectedObject = typeof expected === 'object' && expected !== null;
  if (!isExpectedObject) {
    // All empty values match each other: a missing value, `null`, '', 0 and `false`.
    const areBothEmpty = !value && !expected;
    return areBothEmpty || value === expected;
  }
  if (Array.isArray(expected)) {
    // A missing value counts as an empty list.
    const itemCount = (value as unknown[] | null | undefined)?.length ?? 0;
    if (itemCount !== expected.length) return false;
  }
  // A missing value counts as an empty object. The fields of a list are its items, with the keys "0", "1" and so on.
  const actualFields = (value ?? {}) as Record<string, unknown>;
  return Object.entries(expected).every(([key, expectedField]) => isMatch(actualFields[key], expectedField));
}
