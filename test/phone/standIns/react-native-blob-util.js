jest.mock('react-native-blob-util', () => {
  const { existsSync } = require('node:fs');
  const disk = require('node:fs/promises');
  const { dirname } = require('node:path');
  const { Platform } = require('react-native');

  const { phoneDisk } = globalThis;
  const dirs = {
    CacheDir: `${phoneDisk}/cache`,
    DocumentDir: `${phoneDisk}/files`,
    LegacyDownloadDir: `${phoneDisk}/shared/Download`,
    LegacyMovieDir: `${phoneDisk}/shared/Movies`,
    LegacyPictureDir: `${phoneDisk}/shared/Pictures`,
  };
  const places = { Download: dirs.LegacyDownloadDir, Image: dirs.LegacyPictureDir, Video: dirs.LegacyMovieDir };

  async function put(from, to) {
    await disk.mkdir(dirname(to), { recursive: true });
    await disk.copyFile(from, to);
  }

  return {
    fs: {
      dirs,
      exists: async (path) => existsSync(path),
      async mkdir(path) {
        if (existsSync(path)) throw new Error(`Folder '${path}' already exists`);
        await disk.mkdir(path, { recursive: true });
      },
      ls: (path) => disk.readdir(path),
      cp: (from, to) => disk.copyFile(from, to),
      unlink: (path) => disk.rm(path, { recursive: true }),
      scanFile: jest.fn(async () => {}),
    },
    MediaCollection: {
      async copyToMediaStore({ name, parentFolder }, type, path) {
        const place = `${places[type]}/${parentFolder}/${name}`;
        if (Platform.Version >= 29) return put(path, place);
        // Before Android 10 it makes the file, and then writes to its address as if that were a path.
        await put(path, encodeURI(place));
        await put(path, place);
        await disk.truncate(place);
      },
    },
    android: {
      getSDCardApplicationDir: async () => `${phoneDisk}/shared/Android/data/app`,
      async actionViewIntent(path, _type, chooserTitle = null) {
        if (!existsSync(path)) throw new Error(`No such file '${path}'`);
        if (chooserTitle !== null) throw new Error('Calling startActivity() from outside of an Activity');
      },
    },
  };
});
