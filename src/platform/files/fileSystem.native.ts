import { Asset } from 'expo-asset';
import { Image } from 'expo-image';
import { Networking } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import { toFilePath } from './fileURL';
import type { FileInfo, Transfer } from './types';

const { fs } = BlobUtil;

export const DocumentDir = fs.dirs.DocumentDir;
export const fsDownloadDir = fs.dirs.LegacyDownloadDir;

export const exists = (path: string): Promise<boolean> => fs.exists(path);

export async function makeDirectory(path: string): Promise<void> {
  if (!(await exists(path))) await fs.mkdir(path);
}

/** A file, or a folder with all that is in it. */
export async function remove(path: string): Promise<void> {
  if (await exists(path)) await fs.unlink(path);
}

export async function move(from: string, to: string): Promise<void> {
  await remove(to);
  await fs.mv(from, to);
}

export const getFileInfo = (path: string): Promise<FileInfo> => fs.stat(path);

export const list = (folder: string): Promise<FileInfo[]> => fs.lstat(folder);

export const readBase64 = (path: string): Promise<string> => fs.readFile(path, 'base64');

/** Fetches an address into a file, without any credential. */
export function downloadFile(address: string, path: string): Transfer {
  const task = BlobUtil.config({ path }).fetch('GET', address);
  return { done: task.then((answer) => answer.info().status), cancel: () => void task.cancel() };
}

/** Copies a document that comes with the app. */
export async function copyBundledFile(document: string | number, path: string): Promise<void> {
  const from = typeof document === 'string' ? document : (await Asset.fromModule(document).downloadAsync()).localUri;
  await remove(path);
  await fs.cp(toFilePath(from ?? ''), path);
}

/**
 * The PDF view keeps every document that it has shown under the hash of its address, the pickers what was picked, and so
 * on. The folder "image_cache" has what React Native's own pictures show.
 */
const leftover =
  /^([0-9a-f]{40}\.pdf(\.tmp)?|Audio|DocumentPicker|ImageManipulator|ImagePicker|image_cache|ReactNative-snapshot-image.+)$/;

/** Removes what packages have kept of a person: copies of files and pictures, and the cookies of embedded pages. */
export async function removeTemporaryFiles(): Promise<void> {
  Networking.clearCookies(() => {});
  await Promise.all([clear(fs.dirs.CacheDir), clearOtherDisk(), Image.clearDiskCache(), Image.clearMemoryCache()]);
}

/** On Android a picture of a view lies on the disk that has more room. */
async function clearOtherDisk(): Promise<void> {
  const folder = await BlobUtil.android.getSDCardApplicationDir().catch(() => {});
  if (folder) await clear(`${folder}/cache`);
}

async function clear(folder: string): Promise<void> {
  if (!(await exists(folder))) return;
  const names = (await fs.ls(folder)).filter((name) => leftover.test(name));
  await Promise.all(names.map((name) => remove(`${folder}/${name}`)));
}
