import { useAppSelector } from '@/core/store/useAppSelector';
import { guessFileKind } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { extensionExtractor } from '@/modules/files/extensions';

type CachedFile = { uploadid?: string; token?: string; cloudFileType?: string };

/** A file that is still on the phone goes by its address. */
export const isLocalFile = (uploadid = ''): boolean => uploadid.includes('/');

type Named = { uploadid?: string; name?: string; filename?: string };

/** A browser's address of a picked file doesn't end as its name does. */
export const getFileExtension = ({ uploadid, name, filename }: Named): string =>
  extensionExtractor((isLocalFile(uploadid) && (filename || name)) || uploadid);

/** What is known of a file. */
export function useFileCache({ uploadid = '', ...given }: CachedFile) {
  const fileInfo = useAppSelector((state) => state.Files.cache.all[uploadid]);
  return { fileInfo, cloudFileType: given.cloudFileType || guessFileKind(given.token || fileInfo?.token) };
}
