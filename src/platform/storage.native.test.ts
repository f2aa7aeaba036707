/*
 * Tests how the encrypted store gets its secret. The native packages are replaced: a `Map` plays
 * the phone's secure store, and the arguments of `createMMKV` show which file and key would be
 * used.
 */
import { getItem, setItem } from 'expo-secure-store';

const mockSecureStore = new Map<string, string>();
const mockCreateMMKV = jest.fn();

// Jest runs this factory before the `Map` above exists, so only the inner functions may use it.
jest.mock('expo-secure-store', () => ({
  getItem: jest.fn((key: string) => mockSecureStore.get(key) ?? null),
  setItem: jest.fn((key: string, value: string) => mockSecureStore.set(key, value)),
}));
jest.mock('react-native-mmkv', () => ({ createMMKV: mockCreateMMKV }));

/** Opens a store as after a restart of the app. Returns the id and the encryption key of the store's file. */
function openAfterRestart(): { id: string; encryptionKey: string } {
  // A fresh copy of the module has no secret in memory and must load it again, while the `Map`
  // keeps its values.
  jest.isolateModules(() => require('./storage.native').openStorage('state'));
  return mockCreateMMKV.mock.lastCall[0];
}

it('uses the saved encryption key after a restart, and a new file if the key is lost', () => {
  const firstFile = openAfterRestart();
  // The secret has 40 characters: 8 for the file id and 32 for the key.
  expect(firstFile.encryptionKey).toHaveLength(32);
  expect(openAfterRestart()).toEqual(firstFile);

  mockSecureStore.clear();
  const newFile = openAfterRestart();
  expect(newFile.encryptionKey).not.toBe(firstFile.encryptionKey);
  expect(newFile.id).not.toBe(firstFile.id);
});

it('opens the store even if the phone fails to read or save the key', () => {
  const firstFile = openAfterRestart();
  const throwError = () => {
    throw new Error('The key store failed.');
  };
  jest.mocked(getItem).mockImplementationOnce(throwError);
  expect(openAfterRestart()).toEqual(firstFile);

  jest.mocked(getItem).mockImplementationOnce(throwError).mockImplementationOnce(throwError);
  jest.mocked(setItem).mockImplementationOnce(throwError);
  expect(openAfterRestart().encryptionKey).toHaveLength(32);
  expect(openAfterRestart()).toEqual(firstFile);
});
