import { useRoute } from '@react-navigation/native';
import { useRef } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logCrash } from '@/core/logging/logging';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryOnce } from '@/core/reading/retry';
import { getTokenObject } from '@/core/requests/account';
import type { MediaPayload, UploadParams } from '@/modules/selectors/types';

import { UploadFile, type UploadKind } from '../cloud/UploadFile';
import { UploadResponseResult } from '../constants';
import type { CloudFileType } from '../kinds';

/** The maximum width and height of a photo, in pixels. */
export const maxPhotoSide = 1024;

/**
 * A retry can upload the same file twice. For these types, the duplicate does no harm, because a file is only used if a
 * form refers to it.
 */
const retryableFileTypes: unknown[] = ['id', 'prescription'];

const hasUploadFunction = (fileType: CloudFileType): fileType is UploadKind => fileType in UploadFile;

function sendFile(file: MediaPayload, params: UploadParams): Promise<MediaPayload> {
  const { cloudFileType = 'local', token, uploadConfig } = params;
  // `UploadFile.local` sends no request. It returns the file with the same fields as an uploaded file.
  const uploadFile = hasUploadFunction(cloudFileType) ? UploadFile[cloudFileType] : UploadFile.local;
  const patientRecord = token ? getTokenObject(token) : undefined;
  const sendRequest = (): Promise<MediaPayload> => uploadFile(file, patientRecord, uploadConfig);
  const canRetry = retryableFileTypes.includes(cloudFileType);
  return canRetry ? retryOnce(sendRequest) : sendRequest();
}

/** Returns undefined if the upload has failed. */
async function uploadPickedFile(file: MediaPayload, params: UploadParams, logTag: string) {
  const { testMode, requesterWillHandle, resHandler: isAcceptedResponse } = params;
  if (testMode || requesterWillHandle) return file;
  try {
    const response = await sendFile(file, params);
    const isSuccess = Number(response.result) === UploadResponseResult.SUCCESS;
    if (isSuccess || isAcceptedResponse?.(response)) return response;
    logCrash(logTag, 'Result not 1')(response);
  } catch (failure) {
    logCrash(logTag)(failure);
  }
  return undefined;
}

type UploadOptions = {
  params: UploadParams;
  logTag: string;
  /** Without an `uploadedFile`, the upload has failed. */
  onFinish: (uploadedFile?: MediaPayload) => void;
};

/** `cancelUpload` ignores the outcome of the upload, but doesn't abort the request. */
export function useUpload({ params, logTag, onFinish }: UploadOptions) {
  const route = useRoute();
  const resolveCancellationRef = useRef(() => {});
  const cancelUpload = () => resolveCancellationRef.current();
  const [upload, isUploading] = useAsyncAction(async (file: MediaPayload) => {
    const cancellation = new Promise<'cancelled'>((resolve) => {
      resolveCancellationRef.current = () => resolve('cancelled');
    });
    const outcome = await Promise.race([uploadPickedFile(file, params, logTag), cancellation]);
    if (outcome === 'cancelled') return;
    // `onFinish` can navigate, which would close an incoming call. So wait until the call has ended.
    const isFocused = await waitUntilFocusedOrClosed(route);
    if (isFocused) onFinish(outcome);
  });
  return { upload, isUploading, cancelUpload };
}

export const createMediaResult = (file: MediaPayload) => ({
  mediaPayload: { ...file, url: file.url || file.uri, mimetype: file.type ?? file.mimetype },
});
