import { Asset } from 'expo-asset';

import type { FileInfo, Transfer } from './types';

/** Files by path. Browsers give the app no folder, so the app keeps its files in memory. */
const filesInMemory = new Map<string, Blob>();

export const DocumentDir = '/documents';
export const fsDownloadDir = '/downloads';

export function getFileContent(path: string): Blob {
  const content = filesInMemory.get(path);
  if (!content) throw new Error('There is no such file.');
  return content;
}

const getPathsInFolder = (folder: string) => [...filesInMemory.keys()].filter((path) => path.startsWith(`${folder}/`));

export const exists = async (path: string): Promise<boolean> => filesInMemory.has(path);

/** Does nothing, because files in memory need no folders. */
export async function makeDirectory(_path: string): Promise<void> {}

/** Deletes a file, or a folder with its content. */
export async function remove(path: string): Promise<void> {
  for (const deletedPath of [path, ...getPathsInFolder(path)]) filesInMemory.delete(deletedPath);
}

/** If there already is a file at `newPath`, overwrites it. */
export async function move(oldPath: string, newPath: string): Promise<void> {
  filesInMemory.set(newPath, getFileContent(oldPath));
  filesInMemory.delete(oldPath);
}

export const getFileInfo = async (path: string): Promise<FileInfo> => ({
  filename: path.slice(path.lastIndexOf('/') + 1),
  path,
  size: getFileContent(path).size,
});

export const list = (folder: string): Promise<FileInfo[]> => Promise.all(getPathsInFolder(folder).map(getFileInfo));

export async function readBase64(path: string): Promise<string> {
  const buffer = await getFileContent(path).arrayBuffer();
  const characters = Array.from(new Uint8Array(buffer), (byte) => String.fromCharCode(byte));
  return btoa(characters.join(''));
}

/** Downloads a URL to a file in memory. Sends no credentials. */
export function downloadFile(url: string, path: string): Transfer {
  const request = new XMLHttpRequest();
  const statusPromise = new Promise<number>((resolve, reject) => {
    request.onloadend = () => {
      const hasResponse = request.status > 0;
      if (!hasResponse) return reject(new Error('The transfer broke off.'));
      // An error response is also saved as the file, so callers have to check the status.
      filesInMemory.set(path, request.response);
      resolve(request.status);
    };
    request.open('GET', url);
    request.responseType = 'blob';
    request.send();
  });
  return { statusPromise, cancel: () => request.abort() };
}

export async function copyBundledFile(document: string | number, path: string): Promise<void> {
  const { uri } = Asset.fromModule(document);
  const status = await downloadFile(uri, path).statusPromise;
  if (status === 200) return;
  filesInMemory.delete(path);
  throw new Error('The document is missing.');
}

/** Does nothing, because there are no temporary files in a browser. */
export async function removeTemporaryFiles(): Promise<void> {}
