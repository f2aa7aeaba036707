import { getFileContent, remove } from './fileSystem';

/**
 * In milliseconds. The browser may still be reading the file after the download has started, so the URL must stay
 * valid.
 */
const urlLifetime = 60_000;

async function startDownload(pathOrURL: string, name: string): Promise<void> {
  const isDataOrBlobURL = /^(data|blob):/.test(pathOrURL);
  const href = isDataOrBlobURL ? pathOrURL : URL.createObjectURL(getFileContent(pathOrURL));
  const link = Object.assign(document.createElement('a'), { href, download: name });
  link.click();
  if (isDataOrBlobURL) return;
  setTimeout(() => URL.revokeObjectURL(href), urlLifetime);
  // Until then, `href` keeps the content available to the browser, so the app doesn't need its own file any more.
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
