import { logCrash } from '@/core/logging/logging';
import { exists, getFileInfo, list, readBase64, remove, removeTemporaryFiles } from '@/platform/files/fileSystem';

import { LOGCRASH_TAGS } from './constants';
import { _FileDirectory, type FileName, filePathCreator, type LocalFile } from './filePathCreator';

export const CheckLocalForFile = (path: string): Promise<boolean> =>
  exists(path).catch((failure) => {
    logCrash(LOGCRASH_TAGS.CHECK)(failure);
    return false;
  });

/** Which copies of a file the phone has. */
export async function CheckLocalForFileByName(name: FileName): Promise<LocalFile> {
  const file = filePathCreator({ ...name, forDownload: true });
  const cacheExists = await CheckLocalForFile(file.cachePath);
  return { ...file, cacheExists, downloadExists: await CheckLocalForFile(file.filePath) };
}

/** @unused */
export const listFiles = (folder: string) =>
  list(folder).catch((failure) => {
    logCrash(LOGCRASH_TAGS.SYSTEM, 'FilesListing')(failure, folder);
    return [];
  });

/** Of a record, only the download goes. @unused */
export async function deleteFile(file: string | LocalFile): Promise<void> {
  if (typeof file === 'string') await remove(file);
  else if (file.filePath !== file.cachePath) await remove(file.filePath);
}

/** @unused */
export const convertLocalFileToBase64 = async (path: string): Promise<string> =>
  `data:image/png;base64,${await readBase64(path).catch(() => '')}`;

/** @unused */
export const AndroidContentURIHandler = getFileInfo;

/** The app's own copies leave the phone with the account. What the person has downloaded is theirs. */
export async function deleteLocalFiles(): Promise<void> {
  await Promise.all([remove(_FileDirectory), removeTemporaryFiles()]).catch(logCrash(LOGCRASH_TAGS.SYSTEM, 'UNLINK'));
}
