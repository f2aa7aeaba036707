/** A store of texts by key. Everything happens at once; a text that can't be kept throws. */
export type KeyValueStore = {
  get(key: string): string | undefined;
  set(key: string, value: string): void;
  remove(key: string): void;
  keys(): string[];
  clear(): void;
};
