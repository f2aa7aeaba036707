import { PermissionsAndroid, Platform } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import { fsDownloadDir, makeFolder, remove } from './fileSystem.native';
import { defaultAlbumName, SavingNotAsked, SavingRefused } from './types';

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
const pathOf = (file: string) => file.replace(/^file:\/\//, '');

const hasMediaStore = () => Number(Platform.Version) >= 29;

/** The place of a file that the person keeps. Before Android 10 the package sets the folder right behind the system's. */
const entryOf = (name: string, folder: string) => ({
  name,
  parentFolder: hasMediaStore() ? folder : `/${folder}`,
  mimeType: mimeTypeOf(name),
});

/** From Android 10 on the media store needs no permission, and from 13 on it is always refused. */
async function requirePermission(): Promise<void> {
  if (hasMediaStore()) return;
  const answer = await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE).catch(() => {
    throw new SavingNotAsked();
  });
  if (answer !== 'granted') throw new SavingRefused(answer);
}

/** Gives the person a picture or a video, by its path or its "file://" address. */
export async function saveToAlbum(file: string, name: string): Promise<void> {
  if (Platform.OS === 'ios') {
    const library: typeof import('expo-media-library/legacy') = require('expo-media-library/legacy');
    if (!(await library.requestPermissionsAsync(true)).granted) throw new SavingRefused('denied');
    return library.saveToLibraryAsync(`file://${pathOf(file)}`);
  }
  await requirePermission();
  const entry = entryOf(name, defaultAlbumName);
  await BlobUtil.MediaCollection.copyToMediaStore(
    entry,
    entry.mimeType.startsWith('video') ? 'Video' : 'Image',
    pathOf(file),
  );
}

/** Gives the person any other file, as `target`: a path among the downloads, on an iPhone one to share it from. */
export async function saveToDownloads(file: string, target: string): Promise<void> {
  const cut = target.lastIndexOf('/');
  const [folder, name] = [target.slice(0, cut), target.slice(cut + 1)];
  if (Platform.OS === 'ios') return share(file, folder, target);
  await requirePermission();
  // A file of an earlier installation can't be removed: the media store then numbers the new one.
  await remove(target).catch(() => {});
  const entry = entryOf(name, folder.replace(`${fsDownloadDir}/`, ''));
  await BlobUtil.MediaCollection.copyToMediaStore(entry, 'Download', file);
}

async function share(file: string, folder: string, target: string): Promise<void> {
  const { shareAsync }: typeof import('expo-sharing') = require('expo-sharing');
  if (file === target) return shareAsync(`file://${file}`);
  await makeFolder(folder);
  await remove(target);
  await BlobUtil.fs.cp(file, target);
  await shareAsync(`file://${target}`);
  await remove(target);
}

/** Lets the person choose an app that shows the file. */
export async function openFile(file: string): Promise<void> {
  if (Platform.OS === 'ios') await BlobUtil.ios.openDocument(pathOf(file));
  else await BlobUtil.android.actionViewIntent(pathOf(file), mimeTypeOf(file), 'Open with');
}
