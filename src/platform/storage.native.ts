import { getRandomBytes } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { createMMKV } from 'react-native-mmkv';

import type { KeyValueStore } from './storage.types';

const secretName = 'storageSecret';
const secureStoreOptions = {
  // A push message can start the app while the phone is locked, so the app must be able to read the secret then.
  keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
};

// The secret is a random text. Its start becomes a part of the file names, and the rest is the encryption key.
const fileIdLength = 8;
/** AES-256 requires this length. */
const encryptionKeyLength = 32;
const secretCharacters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

let secret: string | undefined;

/** Each store has its own file, which is encrypted with a secret from the phone's secure store. */
export function openStorage(name: string): KeyValueStore {
  secret ??= loadSecret();
  const fileId = secret.slice(0, fileIdLength);
  const encryptionKey = secret.slice(fileIdLength);
  // A new secret has a new file id, so the app never opens an old file with the wrong key.
  const store = createMMKV({ id: `${name}-${fileId}`, encryptionKey, encryptionType: 'AES-256' });

  return {
    get: (key) => store.getString(key),
    set: (key, value) => store.set(key, value),
    remove: (key) => {
      store.remove(key);
    },
    keys: () => store.getAllKeys(),
    clear: () => store.clearAll(),
    watch() {
      // Only browsers need this, because another tab can change the values there.
      const removeListener = () => {};
      return removeListener;
    },
  };
}

function loadSecret(): string {
  // A failure can be temporary, so try again before replacing the secret.
  return callSafely(readSecret) ?? callSafely(readSecret) ?? createSecret();
}

const readSecret = () => SecureStore.getItem(secretName, secureStoreOptions);

/**
 * Returns undefined if the call throws, because the secure store fails on some phones. The user then has to sign in
 * again.
 */
function callSafely<Result>(call: () => Result): Result | undefined {
  try {
    return call();
  } catch {
    return;
  }
}

function createSecret(): string {
  const randomBytes = getRandomBytes(fileIdLength + encryptionKeyLength);
  const newSecret = Array.from(randomBytes, (byte) => secretCharacters[byte % secretCharacters.length]).join('');
  callSafely(() => SecureStore.setItem(secretName, newSecret, secureStoreOptions));
  return newSecret;
}
