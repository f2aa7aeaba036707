/** Stores strings by name. All methods are synchronous. `set` throws if the value can't be saved. */
export type KeyValueStore = {
  get(key: string): string | undefined;
  set(key: string, value: string): void;
  remove(key: string): void;
  keys(): string[];
  clear(): void;
  /** Calls the listener when another browser tab changes the value. Returns a function that removes the listener. */
  watch(key: string, listener: (previousValue: string | null, newValue: string | null) => void): () => void;
};
