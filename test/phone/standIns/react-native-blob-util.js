jest.mock('react-native-blob-util', () => ({
  fs: {
    dirs: { DocumentDir: '/data/files', LegacyDownloadDir: '/storage/Download' },
    exists: async () => false,
  },
  MediaCollection: { copyToMediaStore: jest.fn(async () => 'content://media/1') },
}));
