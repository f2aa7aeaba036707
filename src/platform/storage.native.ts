import { getRandomBytes } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { createMMKV } from 'react-native-mmkv';

import type { KeyValueStore } from './storage.types';

const secretName = 'storageSecret';
const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';
// A push message can start the app while the phone is locked.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

let secret: string | undefined;

/** The store of this name; every name has its own keys. It is encrypted with a key from the system's secure store. */
export function openStorage(name: string): KeyValueStore {
  secret ??= attempt(readSecret) ?? attempt(readSecret) ?? makeSecret();
  // The file's name belongs to its key: after a lost key, nothing tries to read the old file with the new one.
  const store = createMMKV({
    id: `${name}-${secret.slice(0, 8)}`,
    encryptionKey: secret.slice(8),
    encryptionType: 'AES-256',
  });

  return {
    get: (key) => store.getString(key),
    set: (key, value) => store.set(key, value),
    remove: (key) => {
      store.remove(key);
    },
    keys: () => store.getAllKeys(),
    clear: () => store.clearAll(),
    watch: () => () => {},
  };
}

const readSecret = () => SecureStore.getItem(secretName, options);

/** Some phones' secure store fails. Who has to sign in anew is better off than who can't open the app. */
function attempt<Result>(work: () => Result): Result | undefined {
  try {
    return work();
  } catch {
    return;
  }
}

/** Eight letters for the files' names, and 32 for the key, which is the length that AES-256 takes. */
function makeSecret(): string {
  const made = Array.from(getRandomBytes(40), (byte) => letters[byte % 64]).join('');
  attempt(() => SecureStore.setItem(secretName, made, options));
  return made;
}
