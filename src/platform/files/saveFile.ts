import { getFileContent, remove } from './fileSystem';

/** In milliseconds. The browser still reads from the URL after the download has started. */
const urlLifetime = 60_000;

async function startDownload(pathOrURL: string, name: string): Promise<void> {
  const isDataOrBlobURL = /^(data|blob):/.test(pathOrURL);
  const href = isDataOrBlobURL ? pathOrURL : URL.createObjectURL(getFileContent(pathOrURL));
  const link = Object.assign(document.createElement('a'), { href, download: name });
  link.click();
  if (isDataOrBlobURL) return;
  setTimeout(() => URL.revokeObjectURL(href), urlLifetime);
  // The browser still has the content in `href`, so the app can delete its own file.
  await remove(pathOrURL);
}

/** Saves a picture or a video for the user, from a path in the app's file system or a "data:" URL. */
export const saveToAlbum = startDownload;

/**
 * Saves a file for the user. For pictures and videos, use `saveToAlbum`. The browser chooses the folder, so only the
 * file name of `targetPath` counts.
 */
export const saveToDownloads = (path: string, targetPath: string) =>
  startDownload(path, targetPath.split('/').at(-1) ?? '');

export const openFile = (_path: string): Promise<void> => Promise.reject(new Error('A page opens no files.'));
