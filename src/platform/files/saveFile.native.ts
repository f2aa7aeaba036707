import { PermissionsAndroid, Platform } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import { fsDownloadDir, makeDirectory, remove } from './fileSystem.native';
import { toFilePath, toFileURL } from './fileURL';
import { defaultAlbumName, SavePermissionDenied, SavePermissionUnavailable } from './types';

const mimeTypes: Partial<Record<string, string>> = {
  pdf: 'application/pdf',
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  bmp: 'image/bmp',
  heic: 'image/heic',
  mp4: 'video/mp4',
  m4v: 'video/mp4',
  mov: 'video/quicktime',
};

const mimeTypeOf = (name: string) =>
  mimeTypes[name.split('.').at(-1)?.toLowerCase() ?? ''] ?? 'application/octet-stream';

const hasMediaStore = () => Number(Platform.Version) >= 29;

/** From Android 10 on the media store needs no permission, and from 13 on it is always refused. */
async function requirePermission(): Promise<void> {
  if (hasMediaStore()) return;
  const answer = await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE).catch(() => {
    throw new SavePermissionUnavailable();
  });
  if (answer !== 'granted') throw new SavePermissionDenied(answer);
}

const { LegacyPictureDir, LegacyMovieDir } = BlobUtil.fs.dirs;
const systemFolders = { Image: LegacyPictureDir, Video: LegacyMovieDir, Download: fsDownloadDir };

/** Puts a copy where other apps find it, into a folder below the system's own. */
async function publish(file: string, kind: keyof typeof systemFolders, parentFolder: string, name: string) {
  const mimeType = mimeTypeOf(name);
  if (hasMediaStore()) {
    await BlobUtil.MediaCollection.copyToMediaStore({ name, parentFolder, mimeType }, kind, file);
    return;
  }
  // Before Android 10 the package would write beside the file that it has made.
  const folder = `${systemFolders[kind]}/${parentFolder}`;
  const path = `${folder}/${name}`;
  await makeDirectory(folder);
  await BlobUtil.fs.cp(file, path);
  await BlobUtil.fs.scanFile([{ path, mime: mimeType }]);
}

/** Gives the person a picture or a video, by its path or its "file://" address. */
export async function saveToAlbum(file: string, name: string): Promise<void> {
  if (Platform.OS === 'ios') {
    const library: typeof import('expo-media-library/legacy') = require('expo-media-library/legacy');
    if (!(await library.requestPermissionsAsync(true)).granted) throw new SavePermissionDenied('denied');
    return library.saveToLibraryAsync(toFileURL(file));
  }
  await requirePermission();
  await publish(toFilePath(file), mimeTypeOf(name).startsWith('video') ? 'Video' : 'Image', defaultAlbumName, name);
}

/** Gives the person any other file, as `target`: a path among the downloads, on an iPhone one to share it from. */
export async function saveToDownloads(file: string, target: string): Promise<void> {
  const cut = target.lastIndexOf('/');
  const [folder, name] = [target.slice(0, cut), target.slice(cut + 1)];
  if (Platform.OS === 'ios') return share(file, folder, target);
  await requirePermission();
  // A file of an earlier installation can't be removed: the media store then numbers the new one.
  await remove(target).catch(() => {});
  await publish(file, 'Download', folder.replace(`${fsDownloadDir}/`, ''), name);
}

async function share(file: string, folder: string, target: string): Promise<void> {
  const { shareAsync }: typeof import('expo-sharing') = require('expo-sharing');
  if (file === target) return shareAsync(toFileURL(file));
  await makeDirectory(folder);
  await remove(target);
  await BlobUtil.fs.cp(file, target);
  await shareAsync(toFileURL(target));
  await remove(target);
}

/** Opens the file in another app. */
export async function openFile(file: string): Promise<void> {
  if (Platform.OS === 'ios') await BlobUtil.ios.openDocument(toFilePath(file));
  else await BlobUtil.android.actionViewIntent(toFilePath(file), mimeTypeOf(file));
}
