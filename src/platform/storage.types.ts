/** A store of texts by key. Everything happens at once; a text that can't be kept throws. */
export type KeyValueStore = {
  get(key: string): string | undefined;
  set(key: string, value: string): void;
  remove(key: string): void;
  keys(): string[];
  clear(): void;
  /** Tells when another tab of the browser changes a text, with the former one, until the answer is called. */
  watch(key: string, listener: (former: string | null, next: string | null) => void): () => void;
};
