import { systemName } from '@/platform/device/device';
import { DocumentDir, fsDownloadDir } from '@/platform/files/fileSystem';
import { defaultAlbumName } from '@/platform/files/types';

import { extensionExtractor, isImage, isVIDIMG } from '../extensions';

/** A folder apart, so that it can be emptied without touching what else the app keeps among its documents. */
export const _FileDirectory = `${DocumentDir}/received`;
export const DownloadDir = `${fsDownloadDir}/${defaultAlbumName}`;

export type FileName = {
  /** As it is shown; a doctor's free text. */
  filename?: string;
  channelid?: string;
  uploadid?: string;
  forDownload?: boolean;
  /** Folders below the app's own. */
  directory?: string | string[];
};

export type LocalFile = ReturnType<typeof filePathCreator> & { cacheExists?: boolean; downloadExists?: boolean };

const longestName = 50;

/** No name may lead into another folder. */
const safe = (name: string) => name.replace(/[/\\\p{Cc}]/gu, '-').replace(/^\.+/, '') || '-';

/** Where a file's copies lie on the phone: the app's own, and the one that the person gets. */
export function filePathCreator(opts: FileName) {
  const { filename = '', channelid, uploadid = '', forDownload, directory = [] } = opts;
  const extension = extensionExtractor(uploadid);
  const ending = extension.length + 1;
  const stem = `${filename.slice(0, -ending).replaceAll(' ', '')}_${uploadid.slice(0, -ending)}`;
  const room = Math.max(1, longestName - ending);
  const downloadName = safe(`${stem.slice(0, room)}.${extension}`);
  const cachename = safe(channelid ? `${channelid}__${uploadid}` : uploadid);

  const folders = [directory].flat().filter(Boolean).map(safe);
  const cacheDir = [_FileDirectory, ...folders].join('/');
  const fileDir = forDownload && systemName !== 'ios' ? [DownloadDir, ...folders].join('/') : cacheDir;
  return {
    ...{ opts, extension, filename, cachename, cacheDir, fileDir, downloadName },
    isMedia: isVIDIMG(extension),
    isImage: isImage(extension),
    /** Without the whole id, two files may have the same name. */
    isNameUnique: stem.length <= room,
    cachePath: `${cacheDir}/${cachename}`,
    filePath: `${fileDir}/${downloadName}`,
  };
}
