// In tests, the package uses its own mock. But it still imports this module, which needs native code.
jest.mock('react-native-nitro-modules', () => ({}));
