import { getItem, setItem } from 'expo-secure-store';

const mockSecureStore = new Map<string, string>();
const mockOpen = jest.fn();

jest.mock('expo-secure-store', () => ({
  getItem: jest.fn((name: string) => mockSecureStore.get(name) ?? null),
  setItem: jest.fn((name: string, value: string) => mockSecureStore.set(name, value)),
}));
jest.mock('react-native-mmkv', () => ({ createMMKV: mockOpen }));

/** The file and the key with which the app opens a store after a start. */
function start(): { id: string; encryptionKey: string } {
  jest.isolateModules(() => require('./storage.native').openStorage('state'));
  return mockOpen.mock.lastCall[0];
}

it('opens its files with one lasting key, and leaves them alone once the key is lost', () => {
  const first = start();
  expect(first.encryptionKey).toHaveLength(32);
  expect(start()).toEqual(first);

  mockSecureStore.clear();
  const later = start();
  expect(later.encryptionKey).not.toBe(first.encryptionKey);
  expect(later.id).not.toBe(first.id);
});

it('opens also while the system fails to read or keep the key', () => {
  const first = start();
  const fail = () => {
    throw new Error('The key store failed.');
  };
  jest.mocked(getItem).mockImplementationOnce(fail);
  expect(start()).toEqual(first);

  jest.mocked(getItem).mockImplementationOnce(fail).mockImplementationOnce(fail);
  jest.mocked(setItem).mockImplementationOnce(fail);
  expect(start().encryptionKey).toHaveLength(32);
  expect(start()).toEqual(first);
});
