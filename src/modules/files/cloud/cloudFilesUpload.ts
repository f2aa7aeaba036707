/*
 * Prepares a picked file for the upload, hands it to a callback that sends it, and reports any
 * failure. Posting itself is a separate step that such a callback can use: it builds the form
 * data, sends it and passes the response through the caller's schema. That step doesn't report its
 * own failures.
 */
import { _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';
import { appendFile } from '@/platform/files/formFile';

import { LOGCRASH_TAGS } from '../constants';
import type { CloudFileType } from '../kinds';
import { getFileNameFromPayload, preprocessFiles } from './preprocessFiles';
import { reportFailure } from './reportFailure';
import type { FileAuth, FilePayload, PreparedFile, UploadConfig } from './types';

/**
 * The `catch` comes last, so it covers a failed preparation, such as a missing URI, as well as a
 * failed upload. The failure is thrown again, so the caller still gets a rejected promise.
 */
export const cloudFilesUpload = <Result>(
  type: CloudFileType,
  payload: FilePayload,
  uploadFile: (file: PreparedFile) => Promise<Result> | Result,
): Promise<Result> =>
  preprocessFiles(payload).then(uploadFile).catch(reportFailure(LOGCRASH_TAGS.CLOUD_FILES_UPLOAD, type));

type PostOptions<Data> = {
  url: string;
  file: PreparedFile;
  auth: FileAuth;
  responseSchema: Schema<Data>;
  config?: UploadConfig;
};

/** There is no timeout, because a large file can take long on a slow connection. */
export async function postFile<Data>(options: PostOptions<Data>): Promise<Data> {
  const { url, file, auth, responseSchema, config: uploadConfig = {} } = options;
  const { extraFormData = {}, extraConfig } = uploadConfig;
  const fileName = getFileNameFromPayload(file);
  const mimeType = file.type ?? '';
  const formData = new FormData();
  await appendFile(formData, 'file', { uri: file.uri, name: fileName, type: mimeType });
  // The extra fields are spread last, so an extra `filename` or `mimetype` replaces the value
  // taken from the file.
  const otherFields = { filename: fileName, mimetype: mimeType, ...extraFormData };
  for (const [fieldName, value] of Object.entries(otherFields)) {
    // An undefined value leaves the field out. An empty string, such as the MIME type of an
    // untyped file, is still sent.
    if (value !== undefined) formData.append(fieldName, value);
  }
  const cancelDuplicates = false;
  const hasTimeout = false;
  return _post(url, auth, formData, extraConfig, cancelDuplicates, hasTimeout).then(parseAs(responseSchema));
}
