/** One shared instance of each empty value, so that a default keeps its identity from one render to the next. */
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

/** A record in which every name stands for itself. */
export const toObjectEnum = <Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { [N in Name]: N };

/**
 * The type of a body that may hold nothing beside what `Known` names. Without it the compiler lets a variable's further
 * fields pass, and the back end drops them in silence.
 */
export type Exact<Known, Given> = Given & Record<Exclude<keyof Given, keyof Known>, never>;

/**
 * For each name in a record the same value, or a new one from a factory, under the name with a prefix: "prefix_name".
 * @unused
 */
export const spreadNewVal = <Value>(prefix: string, names: Record<string, string>, value: Value | (() => Value)) =>
  Object.fromEntries(
    Object.values(names).map((name) => [`${prefix}_${name}`, value instanceof Function ? value() : value]),
  );

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The record less one key; the same record when it hasn't that key. */
export function omit<Value>(record: Record<string, Value>, key: string): Record<string, Value> {
  if (!Object.hasOwn(record, key)) return record;
  const { [key]: _, ...rest } = record;
  return rest;
}

/** The table's entry for a key that came from outside: "constructor" and its like find nothing. */
export const getOwnEntry = <Value>(table: Readonly<Record<string, Value>>, key: unknown): Value | undefined =>
  typeof key === 'string' && Object.hasOwn(table, key) ? table[key] : undefined;

export const clamp = (value: number, least: number, most: number): number => Math.min(most, Math.max(least, value));

/** Whether a record has all of the wanted fields, at any depth. An empty one may be missing. */
export function isMatch(record: unknown, wanted: unknown): boolean {
  if (!wanted || typeof wanted !== 'object') return (record || '') === (wanted || '');
  const held = Object(record);
  if (Array.isArray(wanted) && (held.length ?? 0) !== wanted.length) return false;
  return Object.entries(wanted).every(([key, value]) => isMatch(held[key], value));
}
