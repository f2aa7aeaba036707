import { contentOf, remove } from './fileSystem';

/** A browser may still be reading for a while after the press. */
const readingTime = 60_000;

async function download(file: string, name: string): Promise<void> {
  const isAddress = /^(data|blob):/.test(file);
  const href = isAddress ? file : URL.createObjectURL(contentOf(file));
  Object.assign(document.createElement('a'), { href, download: name }).click();
  if (isAddress) return;
  setTimeout(() => URL.revokeObjectURL(href), readingTime);
  await remove(file);
}

/** Gives the person a picture or a video: a file of the app's own, or a data address. A browser downloads it. */
export const saveToAlbum = download;

/** Gives the person any other file, as `target`, a path among the downloads. */
export const saveToDownloads = (file: string, target: string) => download(file, target.split('/').at(-1) ?? '');

export const openFile = (_path: string): Promise<void> => Promise.reject(new Error('A page opens no files.'));
