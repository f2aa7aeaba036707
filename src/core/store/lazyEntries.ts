type Entries<Value> = Record<string, Value>;

/** Describes an object property whose value is created when it is first read. Later reads return the same value. */
export function createLazyProperty(createValue: () => unknown): PropertyDescriptor {
  let createOnFirstRead: (() => unknown) | undefined = createValue;
  let value: unknown;
  const get = () => {
    if (!createOnFirstRead) return value;
    value = createOnFirstRead();
    // Don't keep the function in memory, because it can hold much data, such as the unparsed text of a conversation.
    createOnFirstRead = undefined;
    return value;
  };
  return { get, enumerable: true, configurable: true };
}

/** Merges two objects like `{ ...entries, ...newEntries }`, but without reading their lazy properties. */
export function mergeEntries<Value>(entries: Entries<Value>, newEntries: Entries<NoInfer<Value>>): Entries<Value> {
  const descriptors = Object.getOwnPropertyDescriptors(entries);
  const newDescriptors = Object.getOwnPropertyDescriptors(newEntries);
  return Object.defineProperties({}, { ...descriptors, ...newDescriptors });
}

/** Lists the entries like `Object.entries`, but with a lazy property's getter function instead of its value. */
export function getEntriesOrGetters(entries: Entries<unknown>): [string, unknown][] {
  const descriptors = Object.entries(Object.getOwnPropertyDescriptors(entries));
  return descriptors.map(([key, { get, value }]) => [key, get ?? value]);
}
