import { logCrash } from '@/core/logging/logging';
import { withoutQuery } from '@/core/logging/redact';
import { isWebURL } from '@/core/urls';
import { uuid } from '@/core/uuid';
import { copyBundledFile, downloadFile, makeDirectory, move, remove } from '@/platform/files/fileSystem';
import { saveToAlbum, saveToDownloads } from '@/platform/files/saveFile';
import { SavePermissionDenied, type Transfer } from '@/platform/files/types';

import { eventNames, LOGCRASH_TAGS } from './constants';
import { type FileName, filePathCreator, type LocalFile } from './filePathCreator';
import { CheckLocalForFile } from './localFiles';

type Wanted = FileName & {
  /** A web address is always fetched; for any other the app's own copy serves. */
  source?: string | number;
  /** The source is a document that comes with the app. */
  isShipped?: boolean;
};

/** What `done` says after a `cancel` means nothing. */
export type DownloadHandle = { done: Promise<LocalFile>; cancel: () => void };

/** Fetches a file into the app's own folder. For a download it then goes to the photo album or among the downloads. */
export function saveFile({ source = '', isShipped, ...name }: Wanted): DownloadHandle {
  const file = filePathCreator(name);
  const address = String(source);
  let isCancelled = false;
  let running: Transfer | undefined;

  const reported = (tag: string, reason: string) => (failure: unknown) => {
    if (failure instanceof SavePermissionDenied) return Promise.reject();
    if (!isCancelled) logCrash(tag, reason)(failure, [file.cachename, withoutQuery(address)]);
    return Promise.reject(failure);
  };

  /** Under another name at first, so that neither an error page nor half a file takes the place of a good copy. */
  async function fetchCopy() {
    const part = `${file.cacheDir}/${uuid()}.part`;
    try {
      running = downloadFile(address, part);
      const status = await running.done;
      if (status < 200 || status > 299) throw new Error(`The file host answered ${status}.`);
      if (!isCancelled) await move(part, file.cachePath);
    } finally {
      await remove(part).catch(() => {});
    }
  }

  async function save(): Promise<LocalFile> {
    await makeDirectory(file.cacheDir).catch(reported(LOGCRASH_TAGS.SYSTEM, 'MKDIR'));
    if (isCancelled) return file;
    if (isShipped) await copyBundledFile(source, file.cachePath).catch(reported(LOGCRASH_TAGS.SYSTEM, 'Copy'));
    else if (isWebURL(address)) await fetchCopy().catch(reported(LOGCRASH_TAGS.TASK, withoutQuery(address)));
    else if (!(await CheckLocalForFile(file.cachePath))) return Promise.reject();
    if (isCancelled || !name.forDownload) return { ...file, cacheExists: true, downloadExists: false };

    if (file.isMedia) {
      const event = file.isImage ? eventNames.IMAGE : eventNames.VIDEO;
      await saveToAlbum(file.cachePath, file.downloadName).catch(reported(eventNames.CAMERAROLL, `(${event})`));
      return { ...file, cacheExists: true, downloadExists: false };
    }
    const filePath = file.isNameUnique ? file.filePath : await freePath(file.filePath);
    await saveToDownloads(file.cachePath, filePath).catch(reported(LOGCRASH_TAGS.SYSTEM, 'Copy'));
    return { ...file, filePath, cacheExists: true, downloadExists: true };
  }

  return {
    done: save(),
    cancel() {
      isCancelled = true;
      running?.cancel();
    },
  };
}

async function freePath(wanted: string): Promise<string> {
  let path = wanted;
  for (let number = 2; await CheckLocalForFile(path); number += 1) path = wanted.replace(/\.[^.]*$/, `(${number})$&`);
  return path;
}
