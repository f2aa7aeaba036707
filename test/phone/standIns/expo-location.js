jest.mock('expo-location', () => ({
  Accuracy: { High: 4 },
  requestForegroundPermissionsAsync: async () => ({ granted: true, android: { accuracy: 'fine' } }),
  getLastKnownPositionAsync: async () => ({ coords: { latitude: 14.6, longitude: 121 } }),
  // From Android 13 on it never answers for a point that has no name.
  reverseGeocodeAsync: () => new Promise(() => {}),
}));
