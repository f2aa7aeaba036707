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
import { addCache, tokenOf } from './storeWriters';
import type { FileAuth, FilePayload, PreparedFile, UploadConfig } from './types';

type Send<Result> = (file: PreparedFile, auth: FileAuth, config: UploadConfig) => Promise<Result> | Result;

const entryPoint =
  <Result extends FileRecord>(type: CloudFileType, send: Send<Result>) =>
  (payload: FilePayload, auth?: FileAuth, config: UploadConfig = {}): Promise<Result> =>
    cloudFilesUpload(type, payload, (file) => send(file, auth, config));

/** Sends a file and gives the back end's record of it: `await UploadFile.id(file, undefined, { extraFormData })`. */
export const UploadFile = {
  profilepic: entryPoint('profilepic', (file, auth) =>
    postFile(ENDPOINTS.profilePicture, file, auth, pictureUploadResponseSchema).then(withUsualNames),
  ),

  eloa: entryPoint('eloa', (file, auth) =>
    postFile(ENDPOINTS.letter, file, auth, letterUploadResponseSchema).then(withUsualNames),
  ),

  id: entryPoint('id', (file, auth, config) => postFile(ENDPOINTS.ids(), file, auth, uploadedResponseSchema, config)),

  prescription: entryPoint('prescription', async (file, auth) => {
    const data = await postFile(ENDPOINTS.prescriptions, file, auth, signedFileResponseSchema);
    addCache({ type: 'prescription', token: tokenOf(auth), data });
    return data;
  }),

  session: entryPoint('session', (file, auth, config) =>
    postFile(ENDPOINTS.sessionUpload(config.channelid ?? ''), file, auth, sessionUploadResponseSchema, config),
  ),

  attachment: entryPoint('attachment', async (file, auth, config) => {
    const data = await postFile(ENDPOINTS.attachments, file, auth, uploadedResponseSchema, config);
    const isRequest = typeof auth === 'string';
    showAsSent(file, data, isRequest ? channelIDCreator.appointments(auth) : channelIDCreator.combined(tokenOf(auth)));
    return data;
  }),

  order: entryPoint('order', async (file, auth, config) => {
    const { orderid = '' } = config;
    const data = await postFile(ENDPOINTS.orderAttachments(orderid), file, auth, signedFileResponseSchema, config);
    showAsSent(file, data, channelIDCreator.order(tokenOf(auth), orderid));
    addCache({ type: 'order', token: tokenOf(auth), data });
    return data;
  }),

  /** Stays on the phone, for a form that sends it later. */
  local: entryPoint('local', ({ name, uri }) => ({
    result: UploadResponseResult.SUCCESS,
    uploadid: getFileNameFromPayload({ name, uri }),
    url: uri,
    channelid: 'local',
  })),
};

export type UploadKind = keyof typeof UploadFile;

const withUsualNames = <Reply extends { fileid: string; fileurl: string }>(reply: Reply) => ({
  ...reply,
  uploadid: reply.fileid,
  url: reply.fileurl,
});

/** In a chat the file is the waiting message itself. */
const showAsSent = (file: PreparedFile, reply: FileRecord, channel: string) =>
  updateOrAddMessage({ ...file, ...reply, _uploading: false, sent: true }, channel);
