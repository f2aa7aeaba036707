import type { KeyValueStore } from './storage.types';

/** Opens the store with this name. Each store has its own values. Browsers don't encrypt them. */
export function openStorage(name: string): KeyValueStore {
  const prefix = `${name}:`;
  const getKeys = () =>
    Object.keys(localStorage)
      .filter((prefixedKey) => prefixedKey.startsWith(prefix))
      .map((prefixedKey) => prefixedKey.slice(prefix.length));

  return {
    get: (key) => localStorage.getItem(prefix + key) ?? undefined,
    set: (key, value) => localStorage.setItem(prefix + key, value),
    remove: (key) => localStorage.removeItem(prefix + key),
    keys: getKeys,
    clear: () => {
      for (const key of getKeys()) localStorage.removeItem(prefix + key);
    },
    watch(key, listener) {
      // Browsers send this event only to the other tabs, not to the tab that changes the value.
      const handleStorageEvent = (event: StorageEvent) => {
        if (event.key === prefix + key) listener(event.oldValue, event.newValue);
      };
      window.addEventListener('storage', handleStorageEvent);
      return () => window.removeEventListener('storage', handleStorageEvent);
    },
  };
}
