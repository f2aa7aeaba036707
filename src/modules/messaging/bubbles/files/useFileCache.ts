import { useAppSelector } from '@/core/store/useAppSelector';
import { guessCloudFileType } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { extensionExtractor } from '@/modules/files/extensions';

/** Until a file is uploaded, its `uploadid` is the URL of the file on the phone. */
export const isLocalFile = (uploadid = ''): boolean => uploadid.includes('/');

type NamedFile = { uploadid?: string; name?: string; filename?: string };

export function getFileExtension({ uploadid, name, filename }: NamedFile): string {
  // In a browser, the URL of a local file doesn't contain the extension.
  const localFileName = isLocalFile(uploadid) ? filename || name : undefined;
  return extensionExtractor(localFileName || uploadid);
}

type CachedFile = { uploadid?: string; token?: string; cloudFileType?: string };

/** Returns the stored details of a file. If `cloudFileType` is missing, guesses the file's type. */
export function useFileCache({ uploadid = '', token, cloudFileType }: CachedFile) {
  const fileInfo = useAppSelector((state) => state.Files.cache.all[uploadid]);
  return { fileInfo, cloudFileType: cloudFileType || guessCloudFileType(token || fileInfo?.token) };
}
