import type { KeyValueStore } from './storage.types';

/** The store of this name; every name has its own keys. A browser keeps it unencrypted. */
export function openStorage(name: string): KeyValueStore {
  const prefix = `${name}:`;
  const keys = () =>
    Object.keys(localStorage)
      .filter((key) => key.startsWith(prefix))
      .map((key) => key.slice(prefix.length));

  return {
    get: (key) => localStorage.getItem(prefix + key) ?? undefined,
    set: (key, value) => localStorage.setItem(prefix + key, value),
    remove: (key) => localStorage.removeItem(prefix + key),
    keys,
    clear: () => {
      for (const key of keys()) localStorage.removeItem(prefix + key);
    },
    watch(key, listener) {
      const hear = (event: StorageEvent) => event.key === prefix + key && listener(event.oldValue, event.newValue);
      window.addEventListener('storage', hear);
      return () => window.removeEventListener('storage', hear);
    },
  };
}
