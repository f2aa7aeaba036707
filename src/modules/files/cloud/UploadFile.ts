/*
 * Provides one upload function per kind of file. All of them pass through `cloudFilesUpload`,
 * which prepares the payload and hands the prepared file to a callback that posts it to the
 * endpoint of that kind. Some kinds then also update the file cache or a chat message, always
 * after the post has succeeded, so a rejected upload leaves both untouched by this code.
 */
import { channelIDCreator } from '@/modules/messaging/channels';
import { updateOrAddMessage } from '@/modules/messaging/updateOrAddMessage';

import { UploadResponseResult } from '../constants';
import { ENDPOINTS } from '../endpoints';
import type { CloudFileType } from '../kinds';
import {
  type FileRecord,
  letterUploadResponseSchema,
  pictureUploadResponseSchema,
  sessionUploadResponseSchema,
  signedFileResponseSchema,
  uploadedResponseSchema,
} from '../schemas';
import { cloudFilesUpload, postFile } from './cloudFilesUpload';
import { getFileNameFromPayload } from './preprocessFiles';
import { addCache, getPatientToken } from './storeFiles';
import type { FileAuth, FilePayload, PreparedFile, UploadConfig } from './types';

type UploadRequest = { file: PreparedFile; auth: FileAuth; config: UploadConfig };

/**
 * Wraps the upload step of one kind. The caller's `payload` goes through `cloudFilesUpload` first,
 * so `upload` sees only the prepared file, bundled with `auth` and `config`. Steps that take just
 * `file` and `auth` from this bundle ignore the caller's `config`.
 */
const createUploadFunction =
  <Result extends FileRecord>(type: CloudFileType, upload: (request: UploadRequest) => Promise<Result> | Result) =>
  (payload: FilePayload, auth?: FileAuth, config: UploadConfig = {}): Promise<Result> =>
    cloudFilesUpload(type, payload, (file) => upload({ file, auth, config }));

/** For example, `UploadFile.id(file)` uploads a picture of an identity card. */
export const UploadFile = {
  profilepic: createUploadFunction('profilepic', ({ file, auth }) => {
    const url = ENDPOINTS.profilePicture;
    // This response names its fields `fileid` and `fileurl`, so the standard names are added for
    // callers that expect a `FileRecord`.
    return postFile({ url, file, auth, responseSchema: pictureUploadResponseSchema }).then(addStandardFields);
  }),

  eloa: createUploadFunction('eloa', ({ file, auth }) => {
    const url = ENDPOINTS.letter;
    return postFile({ url, file, auth, responseSchema: letterUploadResponseSchema }).then(addStandardFields);
  }),

  id: createUploadFunction('id', (request) =>
    postFile({ ...request, url: ENDPOINTS.ids(), responseSchema: uploadedResponseSchema }),
  ),

  prescription: createUploadFunction('prescription', async ({ file, auth }) => {
    const url = ENDPOINTS.prescriptions;
    const response = await postFile({ url, file, auth, responseSchema: signedFileResponseSchema });
    // The response already contains a signed URL, so caching it can spare a later fetch of the
    // same file.
    addCache({ type: 'prescription', token: getPatientToken(auth), data: response });
    return response;
  }),

  session: createUploadFunction('session', (request) => {
    const url = ENDPOINTS.sessionUpload(request.config.channelid ?? '');
    return postFile({ ...request, url, responseSchema: sessionUploadResponseSchema });
  }),

  attachment: createUploadFunction('attachment', async (request) => {
    const { file, auth } = request;
    const url = ENDPOINTS.attachments;
    const response = await postFile({ ...request, url, responseSchema: uploadedResponseSchema });
    // A string credential is the token of a booking request, whose chat has its own channel. Any
    // other credential leads to the combined channel of the patient record.
    const isBookingRequest = typeof auth === 'string';
    const chatChannel = isBookingRequest
      ? channelIDCreator.appointments(auth)
      : channelIDCreator.combined(getPatientToken(auth));
    // Spreads the response over the message, so fields such as `uploadid` come from the server,
    // and then marks the message as sent. The message must therefore be the uploaded file object
    // itself, with its chat fields still on it.
    markMessageAsSent(file, response, chatChannel);
    return response;
  }),

  order: createUploadFunction('order', async (request) => {
    const { file, auth, config } = request;
    const { orderid = '' } = config;
    const recordToken = getPatientToken(auth);
    const url = ENDPOINTS.orderAttachments(orderid);
    const response = await postFile({ ...request, url, responseSchema: signedFileResponseSchema });
    // The order chat is identified by both the record token and the order id. If the chat doesn't
    // contain the message yet, it is added.
    markMessageAsSent(file, response, channelIDCreator.order(recordToken, orderid));
    addCache({ type: 'order', token: recordToken, data: response });
    return response;
  }),

  /** Doesn't upload the file, because the form uploads it later. */
  local: createUploadFunction('local', ({ file: { name, uri } }) => ({
    result: UploadResponseResult.SUCCESS,
    uploadid: getFileNameFromPayload({ name, uri }),
    url: uri,
    channelid: 'local',
  })),
};

export type UploadKind = keyof typeof UploadFile;

/** Some endpoints call the upload id `fileid` and the URL `fileurl`. */
const addStandardFields = <Response extends { fileid: string; fileurl: string }>(response: Response) => ({
  ...response,
  uploadid: response.fileid,
  url: response.fileurl,
});

/** `fileMessage` is a chat message that also has the fields of the uploaded file. */
const markMessageAsSent = (fileMessage: PreparedFile, response: FileRecord, chatChannel: string) =>
  updateOrAddMessage({ ...fileMessage, ...response, _uploading: false, sent: true }, chatChannel);
