const mockSecureStore = new Map<string, string>();
const mockOpen = jest.fn();

jest.mock('expo-secure-store', () => ({
  getItem: (name: string) => mockSecureStore.get(name) ?? null,
  setItem: (name: string, value: string) => mockSecureStore.set(name, value),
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
