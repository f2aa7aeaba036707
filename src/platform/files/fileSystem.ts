import { Asset } from 'expo-asset';

import type { FileInfo, Transfer } from './types';

/** A page has no folder of its own: its files lie in memory until they are handed to the browser. */
const stored = new Map<string, Blob>();

export const DocumentDir = '/documents';
export const fsDownloadDir = '/downloads';

export function contentOf(path: string): Blob {
  const content = stored.get(path);
  if (!content) throw new Error('There is no such file.');
  return content;
}

const pathsIn = (folder: string) => [...stored.keys()].filter((path) => path.startsWith(`${folder}/`));

export const exists = async (path: string): Promise<boolean> => stored.has(path);

export async function makeDirectory(_path: string): Promise<void> {}

/** A file, or a folder with all that is in it. */
export async function remove(path: string): Promise<void> {
  for (const gone of [path, ...pathsIn(path)]) stored.delete(gone);
}

export async function move(from: string, to: string): Promise<void> {
  stored.set(to, contentOf(from));
  stored.delete(from);
}

export const getFileInfo = async (path: string): Promise<FileInfo> => ({
  filename: path.slice(path.lastIndexOf('/') + 1),
  path,
  size: contentOf(path).size,
});

export const list = (folder: string): Promise<FileInfo[]> => Promise.all(pathsIn(folder).map(getFileInfo));

export async function readBase64(path: string): Promise<string> {
  const bytes = new Uint8Array(await contentOf(path).arrayBuffer());
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}

/** Fetches an address into a file, without any credential. */
export function downloadFile(address: string, path: string): Transfer {
  const request = new XMLHttpRequest();
  const done = new Promise<number>((resolve, reject) => {
    request.onloadend = () => {
      if (!request.status) return reject(new Error('The transfer broke off.'));
      stored.set(path, request.response);
      resolve(request.status);
    };
    request.open('GET', address);
    request.responseType = 'blob';
    request.send();
  });
  return { done, cancel: () => request.abort() };
}

/** Copies a document that comes with the app. */
export async function copyBundledFile(document: string | number, path: string): Promise<void> {
  if ((await downloadFile(Asset.fromModule(document).uri, path).done) === 200) return;
  stored.delete(path);
  throw new Error('The document is missing.');
}

/** No package makes copies of its own here. */
export async function removeTemporaryFiles(): Promise<void> {}
