import { useRead } from '@/core/hooks/useRead';
import { wait } from '@/core/hooks/waits';
import { outcomeOf } from '@/core/requests/settle';
import { useAppSelector } from '@/core/store/useAppSelector';
import { kindByRecord, UIFetchByCloudFileType } from '@/modules/files/cloud/UIFetchByCloudFileType';
import { extensionExtractor } from '@/modules/files/extensions';

/** In milliseconds. */
const fetchDelay = 600;

export type CachedFile = { uploadid?: string; token?: string; cloudFileType?: string; orderid?: string };

/** A file that is still on the phone goes by its address. */
const isLocal = (uploadid = ''): boolean => uploadid.includes('/');

type Named = { uploadid?: string; name?: string; filename?: string };

/** A browser's address of a picked file doesn't end as its name does. */
export const extensionOf = ({ uploadid, name, filename }: Named): string =>
  extensionExtractor((isLocal(uploadid) && (filename || name)) || uploadid);

/** What is known of a file, and a way to ask for a fresh address. */
export function useFileCache({ uploadid = '', orderid, ...given }: CachedFile) {
  const fileInfo = useAppSelector((state) => state.Files.cache.all[uploadid]);
  const token = given.token || fileInfo?.token;
  const cloudFileType = given.cloudFileType || kindByRecord(token);
  const { isBusy, refresh } = useRead(
    async () => {
      await wait(fetchDelay);
      const file = { uploadid, ...fileInfo, token, orderid, cloudFileType };
      return outcomeOf((callbacks) => UIFetchByCloudFileType(file, callbacks));
    },
    { key: uploadid, isWanted: false },
  );
  const fetcher = () => {
    if (!isBusy && uploadid && !isLocal(uploadid)) void refresh();
  };
  return { fetcher, fileInfo, cloudFileType };
}
