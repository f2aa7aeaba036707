import { logCrash } from '@/core/logging/logging';
import { exists, getFileInfo, list, readBase64, remove, removeTemporaryFiles } from '@/platform/files/fileSystem';

import { LOGCRASH_TAGS } from './constants';
import { _FileDirectory, type FilePathOptions, filePathCreator, type LocalFile } from './filePathCreator';

export const CheckLocalForFile = (path: string): Promise<boolean> =>
  exists(path).catch((failure) => {
    logCrash(LOGCRASH_TAGS.CHECK)(failure);
    return false;
  });

export async function CheckLocalForFileByName(pathOptions: FilePathOptions): Promise<LocalFile> {
  const file = filePathCreator({ ...pathOptions, forDownload: true });
  const cacheExists = await CheckLocalForFile(file.cachePath);
  const downloadExists = await CheckLocalForFile(file.filePath);
  return { ...file, cacheExists, downloadExists };
}

/** @unused */
export const listFiles = (folder: string) =>
  list(folder).catch((failure) => {
    logCrash(LOGCRASH_TAGS.SYSTEM, 'FilesListing')(failure, folder);
    return [];
  });

/** For a `LocalFile`, deletes only the downloaded copy and keeps the cached one. @unused */
export async function deleteFile(pathOrFile: string | LocalFile): Promise<void> {
  if (typeof pathOrFile === 'string') {
    await remove(pathOrFile);
    return;
  }
  const { filePath, cachePath } = pathOrFile;
  if (filePath !== cachePath) await remove(filePath);
}

/** @unused */
export const convertLocalFileToBase64 = async (path: string): Promise<string> =>
  `data:image/png;base64,${await readBase64(path).catch(() => '')}`;

/** @unused */
export const AndroidContentURIHandler = getFileInfo;

/** Deletes the app's cached and temporary files after a sign-out. Keeps the files that the patient has downloaded. */
export async function deleteLocalFiles(): Promise<void> {
  await Promise.all([remove(_FileDirectory), removeTemporaryFiles()]).catch(logCrash(LOGCRASH_TAGS.SYSTEM, 'UNLINK'));
}
