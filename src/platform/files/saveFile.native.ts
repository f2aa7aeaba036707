import { PermissionsAndroid, Platform } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import { fsDownloadDir, makeDirectory, remove } from './fileSystem.native';
import { toFilePath, toFileURL } from './fileURL';
import { defaultAlbumName, SavePermissionDenied, SavePermissionRequestFailed } from './types';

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

function getMimeType(fileName: string): string {
  const extension = fileName.split('.').at(-1)?.toLowerCase() ?? '';
  return mimeTypes[extension] ?? 'application/octet-stream';
}

/** Apps can add files to the media store of Android 10 and later without a permission. */
const hasMediaStore = () => Number(Platform.Version) >= 29;

async function requestAndroidSavePermission(): Promise<void> {
  // Android 13 and later always deny `WRITE_EXTERNAL_STORAGE`, but the media store doesn't need this permission.
  if (hasMediaStore()) return;
  const permission = PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE;
  const result = await PermissionsAndroid.request(permission).catch(() => {
    throw new SavePermissionRequestFailed();
  });
  if (result !== 'granted') throw new SavePermissionDenied(result);
}

const { LegacyPictureDir, LegacyMovieDir } = BlobUtil.fs.dirs;
const sharedFolders = { Image: LegacyPictureDir, Video: LegacyMovieDir, Download: fsDownloadDir };

type SharedFile = { mediaType: keyof typeof sharedFolders; subfolder: string; name: string };

async function copyToSharedFolder(path: string, { mediaType, subfolder, name }: SharedFile): Promise<void> {
  const mimeType = getMimeType(name);
  if (hasMediaStore()) {
    await BlobUtil.MediaCollection.copyToMediaStore({ name, parentFolder: subfolder, mimeType }, mediaType, path);
    return;
  }
  // `copyToMediaStore` doesn't work before Android 10.
  const folder = `${sharedFolders[mediaType]}/${subfolder}`;
  const sharedPath = `${folder}/${name}`;
  await makeDirectory(folder);
  await BlobUtil.fs.cp(path, sharedPath);
  await BlobUtil.fs.scanFile([{ path: sharedPath, mime: mimeType }]);
}

export async function saveToAlbum(pathOrURL: string, name: string): Promise<void> {
  if (Platform.OS === 'ios') return saveToIOSPhotos(pathOrURL);
  await requestAndroidSavePermission();
  const mediaType = getMimeType(name).startsWith('video') ? 'Video' : 'Image';
  await copyToSharedFolder(toFilePath(pathOrURL), { mediaType, subfolder: defaultAlbumName, name });
}

async function saveToIOSPhotos(pathOrURL: string): Promise<void> {
  // Load this package only on iOS.
  const library: typeof import('expo-media-library/legacy') = require('expo-media-library/legacy');
  const isWriteOnly = true;
  const { granted } = await library.requestPermissionsAsync(isWriteOnly);
  if (!granted) throw new SavePermissionDenied('denied');
  return library.saveToLibraryAsync(toFileURL(pathOrURL));
}

/**
 * Saves a file for the user. For pictures and videos, use `saveToAlbum`. On Android, `targetPath` must be in a
 * subfolder of the download folder. On iOS, the share sheet opens, and shows the file name from `targetPath`.
 */
export async function saveToDownloads(path: string, targetPath: string): Promise<void> {
  if (Platform.OS === 'ios') return shareFile(path, targetPath);
  const { folder, name } = splitPath(targetPath);
  await requestAndroidSavePermission();
  // If the old file can't be deleted, the media store adds a number to the name of the new file.
  await remove(targetPath).catch(() => {});
  const subfolder = folder.replace(`${fsDownloadDir}/`, '');
  await copyToSharedFolder(path, { mediaType: 'Download', subfolder, name });
}

function splitPath(path: string) {
  const slashIndex = path.lastIndexOf('/');
  return { folder: path.slice(0, slashIndex), name: path.slice(slashIndex + 1) };
}

/** The share sheet shows the file name, so share a temporary copy with the name from `targetPath`. */
async function shareFile(path: string, targetPath: string): Promise<void> {
  const { shareAsync }: typeof import('expo-sharing') = require('expo-sharing');
  if (path === targetPath) return shareAsync(toFileURL(path));
  await makeDirectory(splitPath(targetPath).folder);
  await remove(targetPath);
  await BlobUtil.fs.cp(path, targetPath);
  await shareAsync(toFileURL(targetPath));
  await remove(targetPath);
}

export async function openFile(pathOrURL: string): Promise<void> {
  const path = toFilePath(pathOrURL);
  if (Platform.OS === 'ios') await BlobUtil.ios.openDocument(path);
  else await BlobUtil.android.actionViewIntent(path, getMimeType(path));
}
