import { logCrash } from '@/core/logging/logging';
import { removeQuery } from '@/core/logging/redact';
import { isWebURL } from '@/core/urls';
import { uuid } from '@/core/uuid';
import { copyBundledFile, downloadFile, makeDirectory, move, remove } from '@/platform/files/fileSystem';
import { saveToAlbum, saveToDownloads } from '@/platform/files/saveFile';
import { SavePermissionDenied, type Transfer } from '@/platform/files/types';

import { eventNames, LOGCRASH_TAGS } from './constants';
import { type FilePathOptions, filePathCreator, type LocalFile } from './filePathCreator';
import { CheckLocalForFile } from './localFiles';

type FileToSave = FilePathOptions & {
  /** A web URL, or a document from the app's bundle. With any other value, the file must already be in the cache. */
  source?: string | number;
  isBundled?: boolean;
};

/** After calling `cancel`, ignore the result of `savedFilePromise`. */
export type DownloadHandle = { savedFilePromise: Promise<LocalFile>; cancel: () => void };

/** Caches a file. With `forDownload`, also saves it for the patient in the photo album or the download folder. */
export function saveFile({ source = '', isBundled, ...pathOptions }: FileToSave): DownloadHandle {
  const file = filePathCreator(pathOptions);
  const url = String(source);
  let isCancelled = false;
  let currentTransfer: Transfer | undefined;

  const reportAndReject = (tag: string, message: string) => (failure: unknown) => {
    if (failure instanceof SavePermissionDenied) return Promise.reject();
    if (!isCancelled) logCrash(tag, message)(failure, [file.cachename, removeQuery(url)]);
    return Promise.reject(failure);
  };

  /** Downloads to a temporary path first, so that a failed download doesn't replace a complete cached file. */
  async function downloadToCache() {
    const temporaryPath = `${file.cacheDir}/${uuid()}.part`;
    try {
      currentTransfer = downloadFile(url, temporaryPath);
      const status = await currentTransfer.statusPromise;
      const isSuccess = status >= 200 && status <= 299;
      if (!isSuccess) throw new Error(`The file host answered ${status}.`);
      if (!isCancelled) await move(temporaryPath, file.cachePath);
    } finally {
      await remove(temporaryPath).catch(() => {});
    }
  }

  async function save(): Promise<LocalFile> {
    await makeDirectory(file.cacheDir).catch(reportAndReject(LOGCRASH_TAGS.SYSTEM, 'MKDIR'));
    if (isCancelled) return file;

    if (isBundled) {
      await copyBundledFile(source, file.cachePath).catch(reportAndReject(LOGCRASH_TAGS.SYSTEM, 'Copy'));
    } else if (isWebURL(url)) {
      await downloadToCache().catch(reportAndReject(LOGCRASH_TAGS.TASK, removeQuery(url)));
    } else {
      const isCached = await CheckLocalForFile(file.cachePath);
      if (!isCached) return Promise.reject();
    }
    if (isCancelled || !pathOptions.forDownload) return { ...file, cacheExists: true, downloadExists: false };

    if (file.isMedia) {
      const eventName = file.isImage ? eventNames.IMAGE : eventNames.VIDEO;
      await saveToAlbum(file.cachePath, file.downloadName).catch(
        reportAndReject(eventNames.CAMERAROLL, `(${eventName})`),
      );
      // `downloadExists` is false, because the saved photo or video is in the album, and not at `filePath`.
      return { ...file, cacheExists: true, downloadExists: false };
    }
    const filePath = file.isNameUnique ? file.filePath : await findUnusedPath(file.filePath);
    await saveToDownloads(file.cachePath, filePath).catch(reportAndReject(LOGCRASH_TAGS.SYSTEM, 'Copy'));
    return { ...file, filePath, cacheExists: true, downloadExists: true };
  }

  return {
    savedFilePromise: save(),
    cancel() {
      isCancelled = true;
      currentTransfer?.cancel();
    },
  };
}

/** Returns for example "Letter(2).pdf" if "Letter.pdf" exists. */
async function findUnusedPath(path: string): Promise<string> {
  // The path always contains an extension, because `filePathCreator` adds one to every file name.
  const extensionIndex = path.lastIndexOf('.');
  const pathWithoutExtension = path.slice(0, extensionIndex);
  const extension = path.slice(extensionIndex);
  let unusedPath = path;
  let copyNumber = 2;
  while (await CheckLocalForFile(unusedPath)) {
    unusedPath = `${pathWithoutExtension}(${copyNumber})${extension}`;
    copyNumber += 1;
  }
  return unusedPath;
}
