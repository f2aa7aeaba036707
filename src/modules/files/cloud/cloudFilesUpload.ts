import { _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';
import { appendFile } from '@/platform/files/formFile';

import { LOGCRASH_TAGS } from '../constants';
import type { CloudFileType } from '../kinds';
import { getFileNameFromPayload, preprocessFiles } from './preprocessFiles';
import { reportFailure } from './reportFailure';
import type { FileAuth, FilePayload, PreparedFile, UploadConfig } from './types';

/** Prepares the file and hands it to its kind's way of sending. A failure goes into a crash report first. */
export const cloudFilesUpload = <Result>(
  type: CloudFileType,
  payload: FilePayload,
  send: (file: PreparedFile) => Promise<Result> | Result,
): Promise<Result> => preprocessFiles(payload).then(send).catch(reportFailure(LOGCRASH_TAGS.CLOUD_FILES_UPLOAD, type));

/** Takes as long as it needs: a caller that can't wait keeps its own timer. */
export async function postFile<Reply>(
  url: string,
  file: PreparedFile,
  auth: FileAuth,
  reply: Schema<Reply>,
  { extraFormData = {}, extraConfig }: UploadConfig = {},
): Promise<Reply> {
  const body = new FormData();
  const name = getFileNameFromPayload(file);
  const type = file.type ?? '';
  await appendFile(body, 'file', { uri: file.uri, name, type });
  for (const [field, value] of Object.entries({ filename: name, mimetype: type, ...extraFormData })) {
    if (value !== undefined) body.append(field, value);
  }
  return _post(url, auth, body, extraConfig, false, false).then(parseAs(reply));
}
