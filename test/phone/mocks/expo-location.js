jest.mock('expo-location', () => ({
  Accuracy: { High: 4 },
  requestForegroundPermissionsAsync: async () => ({ granted: true, android: { accuracy: 'fine' } }),
  getLastKnownPositionAsync: async () => ({ coords: { latitude: 14.6, longitude: 121 } }),
  // Since Android 13, this promise never resolves if the place has no name.
  reverseGeocodeAsync: () => new Promise(() => {}),
}));
