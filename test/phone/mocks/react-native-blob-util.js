jest.mock('react-native-blob-util', () => {
  const { existsSync } = require('node:fs');
  const fileSystem = require('node:fs/promises');
  const { dirname } = require('node:path');
  const { Platform } = require('react-native');

  const { phoneStoragePath } = globalThis;
  const dirs = {
    CacheDir: `${phoneStoragePath}/cache`,
    DocumentDir: `${phoneStoragePath}/files`,
    LegacyDownloadDir: `${phoneStoragePath}/shared/Download`,
    LegacyMovieDir: `${phoneStoragePath}/shared/Movies`,
    LegacyPictureDir: `${phoneStoragePath}/shared/Pictures`,
  };
  const sharedFolders = {
    Download: dirs.LegacyDownloadDir,
    Image: dirs.LegacyPictureDir,
    Video: dirs.LegacyMovieDir,
  };

  async function copyToNewFolder(sourcePath, targetPath) {
    await fileSystem.mkdir(dirname(targetPath), { recursive: true });
    await fileSystem.copyFile(sourcePath, targetPath);
  }

  return {
    fs: {
      dirs,
      exists: async (path) => existsSync(path),
      async mkdir(path) {
        if (existsSync(path)) throw new Error(`Folder '${path}' already exists`);
        await fileSystem.mkdir(path, { recursive: true });
      },
      ls: (path) => fileSystem.readdir(path),
      cp: (sourcePath, targetPath) => fileSystem.copyFile(sourcePath, targetPath),
      unlink: (path) => fileSystem.rm(path, { recursive: true }),
      scanFile: jest.fn(async () => {}),
    },
    MediaCollection: {
      async copyToMediaStore({ name, parentFolder }, mediaType, sourcePath) {
        const targetPath = `${sharedFolders[mediaType]}/${parentFolder}/${name}`;
        const hasMediaStore = Platform.Version >= 29;
        if (hasMediaStore) {
          await copyToNewFolder(sourcePath, targetPath);
          return;
        }
        // Before Android 10, the package creates an empty file, and writes the content to a file with an encoded name.
        await copyToNewFolder(sourcePath, encodeURI(targetPath));
        await copyToNewFolder(sourcePath, targetPath);
        await fileSystem.truncate(targetPath);
      },
    },
    android: {
      getSDCardApplicationDir: async () => `${phoneStoragePath}/shared/Android/data/app`,
      async actionViewIntent(path, _mimeType, chooserTitle = null) {
        if (!existsSync(path)) throw new Error(`No such file '${path}'`);
        if (chooserTitle !== null) throw new Error('Calling startActivity() from outside of an Activity');
      },
    },
  };
});
