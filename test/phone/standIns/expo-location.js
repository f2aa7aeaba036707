jest.mock('expo-location', () => ({
  Accuracy: { High: 4 },
  requestForegroundPermissionsAsync: async () => ({ granted: true, android: { accuracy: 'fine' } }),
  getLastKnownPositionAsync: async () => ({ coords: { latitude: 14.6, longitude: 121 } }),
  reverseGeocodeAsync: async () => [],
}));
