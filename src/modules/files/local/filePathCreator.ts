import { systemName } from '@/platform/device/device';
import { DocumentDir, fsDownloadDir } from '@/platform/files/fileSystem';
import { defaultAlbumName } from '@/platform/files/types';

import { extensionExtractor, isImage, isVIDIMG } from '../extensions';

/** The folder for cached files. The app deletes this folder when the patient signs out. */
export const _FileDirectory = `${DocumentDir}/received`;
export const DownloadDir = `${fsDownloadDir}/${defaultAlbumName}`;

export type FilePathOptions = {
  /** Doctors enter this name, so it can contain any characters. */
  filename?: string;
  channelid?: string;
  uploadid?: string;
  /** Whether the file is saved for the patient, and not only cached for the app. */
  forDownload?: boolean;
  /** Subfolders of the cache folder and of the download folder. */
  directory?: string | string[];
};

export type LocalFile = ReturnType<typeof filePathCreator> & { cacheExists?: boolean; downloadExists?: boolean };

const maxDownloadNameLength = 50;

/**
 * Replaces slashes and control characters and removes dots at the start, so that a name can't lead to another folder.
 */
const sanitizeName = (name: string) => name.replace(/[/\\\p{Cc}]/gu, '-').replace(/^\.+/, '') || '-';

/** Returns the paths of the cached file (`cachePath`) and of the file that is saved for the patient (`filePath`). */
export function filePathCreator(opts: FilePathOptions) {
  const { filename = '', channelid, uploadid = '', forDownload, directory = [] } = opts;
  const extension = extensionExtractor(uploadid);
  const ending = `.${extension}`;
  const removeEnding = (name: string) => name.slice(0, -ending.length);
  // The file name "Lab Request.pdf" and the upload id "5f3e.pdf" result in the download name "LabRequest_5f3e.pdf".
  const baseName = `${removeEnding(filename).replaceAll(' ', '')}_${removeEnding(uploadid)}`;
  const maxBaseNameLength = Math.max(1, maxDownloadNameLength - ending.length);
  const downloadName = sanitizeName(`${baseName.slice(0, maxBaseNameLength)}${ending}`);
  const cachename = sanitizeName(channelid ? `${channelid}__${uploadid}` : uploadid);

  const subfolders = [directory].flat().filter(Boolean).map(sanitizeName);
  const cacheDir = [_FileDirectory, ...subfolders].join('/');
  const hasDownloadFolder = systemName !== 'ios';
  const fileDir = forDownload && hasDownloadFolder ? [DownloadDir, ...subfolders].join('/') : cacheDir;
  return {
    opts,
    extension,
    filename,
    cachename,
    cacheDir,
    fileDir,
    downloadName,
    isMedia: isVIDIMG(extension),
    isImage: isImage(extension),
    /** False if the name was shortened, because another file can then have the same name. */
    isNameUnique: baseName.length <= maxBaseNameLength,
    cachePath: `${cacheDir}/${cachename}`,
    filePath: `${fileDir}/${downloadName}`,
  };
}
