jest.mock('expo-camera', () => ({ CameraView: require('react-native').View }));
