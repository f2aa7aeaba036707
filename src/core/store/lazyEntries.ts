type Entries<Value> = Record<string, Value>;

/** An entry whose value is made when it is first read, and then stays the same. */
export function lazyEntry(make: () => unknown): PropertyDescriptor {
  let work: (() => unknown) | undefined = make;
  let value: unknown;
  const get = () => {
    if (work) value = work();
    work = undefined;
    return value;
  };
  return { get, enumerable: true, configurable: true };
}

/** The record with others over it. A spread would read every late entry. */
export const mergeEntries = <Value>(record: Entries<Value>, others: Entries<NoInfer<Value>>): Entries<Value> =>
  Object.defineProperties(
    {},
    { ...Object.getOwnPropertyDescriptors(record), ...Object.getOwnPropertyDescriptors(others) },
  );

/** Each entry's value, or for a late one the function that gives it. */
export const unreadEntries = (record: Entries<unknown>): [string, unknown][] =>
  Object.entries(Object.getOwnPropertyDescriptors(record)).map(([key, { get, value }]) => [key, get ?? value]);
