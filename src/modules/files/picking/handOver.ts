import { useRoute } from '@react-navigation/native';
import { useRef } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logCrash } from '@/core/logging/logging';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { retryOnce } from '@/core/reading/retry';
import { getTokenObject } from '@/core/requests/account';
import type { MediaPayload, UploadParams } from '@/modules/selectors/types';

import { UploadFile, type UploadKind } from '../cloud/UploadFile';
import { UploadResponseResult } from '../constants';

/** No side of a photo is longer, in pixels. */
export const maxPhotoSide = 1024;

/** They lie among the account's files until a form names them, so that a second one does no harm. */
const mayComeTwice: unknown[] = ['id', 'prescription'];

/** Stores a picked file as the caller wishes, and gives the record to answer with; nothing after a failure. */
async function handOver(file: MediaPayload, params: UploadParams, tag: string) {
  const { cloudFileType = 'local', token, uploadConfig, resHandler } = params;
  if (params.testMode || params.requesterWillHandle) return file;

  const upload = UploadFile[cloudFileType as UploadKind] ?? UploadFile.local;
  const send = (): Promise<MediaPayload> =>
    upload(file, token ? getTokenObject(token) : undefined, { ...uploadConfig });
  try {
    const reply = await (mayComeTwice.includes(cloudFileType) ? retryOnce(send) : send());
    if (Number(reply.result) === UploadResponseResult.SUCCESS || resHandler?.(reply)) return reply;
    logCrash(tag, 'Result not 1')(reply);
  } catch (failure) {
    logCrash(tag)(failure);
  }
  return undefined;
}

/** As `useAsyncAction`, for an upload that can be given up: nothing follows from it then. */
export function useUpload(params: UploadParams, tag: string, done: (record?: MediaPayload) => void) {
  const route = useRoute();
  const giveUp = useRef(() => {});
  const [upload, isUploading] = useAsyncAction(async (file: MediaPayload) => {
    const givenUp = new Promise<'given up'>((resolve) => {
      giveUp.current = () => resolve('given up');
    });
    const record = await Promise.race([handOver(file, params, tag), givenUp]);
    if (record !== 'given up' && (await waitForFocus(route))) done(record);
  });
  return { upload, isUploading, giveUp: () => giveUp.current() };
}

export const answerWith = (record: MediaPayload) => ({
  mediaPayload: { ...record, url: record.url || record.uri, mimetype: record.type ?? record.mimetype },
});
