import { useRef, useState } from 'react';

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
  const [isLoading, setIsLoading] = useState(false);
  const isAsked = useRef(false);

  const fetcher = () => {
    if (isAsked.current || !uploadid || isLocal(uploadid)) return;
    const note = (isOn: boolean) => {
      isAsked.current = isOn;
      setIsLoading(isOn);
    };
    note(true);
    const file = { uploadid, ...fileInfo, token, orderid, cloudFileType };
    setTimeout(() => UIFetchByCloudFileType(file, { finally: () => note(false) }), fetchDelay);
  };
  return { fetcher, isLoading, fileInfo, cloudFileType };
}
