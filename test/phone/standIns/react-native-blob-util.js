jest.mock('react-native-blob-util', () => ({
  fs: {
    dirs: {
      CacheDir: '/data/cache',
      DocumentDir: '/data/files',
      LegacyDownloadDir: '/storage/Download',
    },
    exists: async () => false,
    ls: async () => [],
  },
  MediaCollection: { copyToMediaStore: jest.fn(async () => 'content://media/1') },
}));
