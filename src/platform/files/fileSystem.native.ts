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

/** Deletes a file, or a folder with its content. */
export async function remove(path: string): Promise<void> {
  if (await exists(path)) await fs.unlink(path);
}

/** Overwrites an existing file at `newPath`. */
export async function move(oldPath: string, newPath: string): Promise<void> {
  await remove(newPath);
  await fs.mv(oldPath, newPath);
}

export const getFileInfo = (path: string): Promise<FileInfo> => fs.stat(path);

export const list = (folder: string): Promise<FileInfo[]> => fs.lstat(folder);

export const readBase64 = (path: string): Promise<string> => fs.readFile(path, 'base64');

/** Downloads a URL to a file. Sends no credentials. */
export function downloadFile(url: string, path: string): Transfer {
  const request = BlobUtil.config({ path }).fetch('GET', url);
  const statusPromise = request.then((response) => response.info().status);
  return { statusPromise, cancel: () => void request.cancel() };
}

export async function copyBundledFile(document: string | number, path: string): Promise<void> {
  const documentURL = typeof document === 'string' ? document : await loadAssetURL(document);
  await remove(path);
  await fs.cp(toFilePath(documentURL), path);
}

async function loadAssetURL(assetId: number): Promise<string> {
  const { localUri } = await Asset.fromModule(assetId).downloadAsync();
  return localUri ?? '';
}

/**
 * Matches the files and folders in which npm packages keep personal data. The PDF view names each document after the
 * SHA-1 hash of its URL.
 */
const temporaryNamePattern =
  /^([0-9a-f]{40}\.pdf(\.tmp)?|Audio|DocumentPicker|ImageManipulator|ImagePicker|image_cache|ReactNative-snapshot-image.+)$/;

/** Deletes the personal data that npm packages store: copies of files and pictures, and cookies of embedded pages. */
export async function removeTemporaryFiles(): Promise<void> {
  Networking.clearCookies(() => {});
  await Promise.all([
    deleteTemporaryFilesIn(fs.dirs.CacheDir),
    deleteTemporaryFilesOnExternalStorage(),
    Image.clearDiskCache(),
    Image.clearMemoryCache(),
  ]);
}

/** Android can save screenshots of views on the external storage. */
async function deleteTemporaryFilesOnExternalStorage(): Promise<void> {
  const externalFolder = await BlobUtil.android.getSDCardApplicationDir().catch(() => {});
  if (externalFolder) await deleteTemporaryFilesIn(`${externalFolder}/cache`);
}

async function deleteTemporaryFilesIn(folder: string): Promise<void> {
  if (!(await exists(folder))) return;
  const fileNames = await fs.ls(folder);
  const temporaryFileNames = fileNames.filter((fileName) => temporaryNamePattern.test(fileName));
  await Promise.all(temporaryFileNames.map((fileName) => remove(`${folder}/${fileName}`)));
}
