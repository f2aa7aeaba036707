// The package has a stand-in of its own, but its bridge fails to load.
jest.mock('react-native-nitro-modules', () => ({}));
