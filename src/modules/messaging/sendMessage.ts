import { instantNow } from '@/core/clock';
import { logCrash } from '@/core/logging/logging';
import { GetAccessToken } from '@/core/requests/account';
import { readAs } from '@/core/requests/readAs';
import { _post } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import type { TokenObject } from '@/core/tokenObject';
import { uuid } from '@/core/uuid';
import type { FilePayload } from '@/modules/files/cloud/types';
import { UploadFile } from '@/modules/files/cloud/UploadFile';

import { channelIDCreator } from './channels';
import type { ChatItem } from './chatItem';
import { LOGCRASH_TAGS, SenderValue } from './constants';
import { ENDPOINTS } from './endpoints';
import { sentReply } from './replies';
import { updateOrAddMessage } from './updateOrAddMessage';

type PatientRecord = Partial<TokenObject> | null | undefined;

export type SendRequest = { messageData: ChatItem } & (
  | { type: 'combined'; tokenObject: PatientRecord }
  | { type: 'order'; tokenObject: PatientRecord; orderid: string }
  | { type: 'appointments'; tokenObject: string }
);

/** Milliseconds from showing a message to sending it. */
const sendDelay = 500;

/** What the patient has just written to a clinic. In an order's chat the kind is a `type`: "msg" or "file". */
export function outgoingMessage(text?: string, file?: FilePayload): ChatItem {
  const id = uuid();
  const attachment = file && {
    ...file,
    mimetype: file.mimetype || file.type,
    msgtype: 'attachment',
    uploadid: file.uri,
    _uploading: true,
  };
  const own = { from: SenderValue.patient, msg: text, message: text, id, _id: id, clientRefId: id };
  return { sent: false, date: instantNow().toISOString(), msgtype: 'message', ...attachment, ...own };
}

/** Shows a message at once, dimmed, and sends it a moment later. One that doesn't get through stays dimmed. */
export function sendMessage(request: SendRequest, callbacks?: Callbacks): void {
  const way = wayOf(request);
  if (!way) return;
  const account = GetAccessToken();
  updateOrAddMessage(way.shown, way.channel);
  setTimeout(() => GetAccessToken() === account && settle(way.send(), callbacks), sendDelay);
}

function wayOf(request: SendRequest): { shown: ChatItem; channel: string; send(): Promise<unknown> } | undefined {
  const { messageData } = request;
  const { msg, message, ...withoutWords } = messageData;
  const typed = String(message ?? msg ?? '');

  if (request.type === 'order') {
    const { tokenObject, orderid } = request;
    const extraFormData = { clientRefId: messageData.clientRefId, msg: typed };
    const send = () =>
      (messageData.type || messageData.msgtype) === 'file'
        ? UploadFile.order(messageData, tokenObject ?? {}, { extraFormData, orderid })
        : sendOrderMessageItem(tokenObject, { ...messageData, orderid });
    return { shown: messageData, channel: channelIDCreator.order(tokenObject?.token, orderid), send };
  }

  const isFile = messageData.msgtype === 'attachment';
  if (request.type === 'appointments') {
    const requesttoken = request.tokenObject;
    if (!requesttoken) return void logCrash(LOGCRASH_TAGS.SEND_APPOINTMENT_NO_TOKEN)({ requestToken: requesttoken });
    const send = () =>
      isFile
        ? UploadFile.attachment(messageData, requesttoken, { extraFormData: { message: typed, requesttoken } })
        : sendAppointmentMessageItem(requesttoken, messageData);
    return { shown: messageData, channel: channelIDCreator.appointments(requesttoken), send };
  }

  const { tokenObject } = request;
  if (!tokenObject?.token) return;
  const send = () =>
    isFile
      ? UploadFile.attachment(withoutWords, tokenObject, { extraFormData: { message: typed } })
      : sendCombinedMessageItem(tokenObject, messageData);
  return { shown: isFile ? withoutWords : messageData, channel: channelIDCreator.combined(tokenObject.token), send };
}

const sendCombinedMessageItem = (record: Partial<TokenObject>, message: ChatItem) =>
  post(LOGCRASH_TAGS.SEND, () => ENDPOINTS.chatsend, record, message, channelIDCreator.combined(record.token));

function sendAppointmentMessageItem(requestToken: string, message: ChatItem) {
  const address = () => ENDPOINTS.specificAppointmentMessages__send(requestToken);
  return post(LOGCRASH_TAGS.SEND_APPOINTMENT, address, undefined, message, channelIDCreator.appointments(requestToken));
}

function sendOrderMessageItem(record: PatientRecord, message: ChatItem & { orderid: string }) {
  const address = () => ENDPOINTS.orderMessages(message.orderid);
  return post(LOGCRASH_TAGS.SEND, address, record, message, channelIDCreator.order(record?.token, message.orderid));
}

async function post(tag: string, address: () => string, record: PatientRecord, message: ChatItem, channel: string) {
  try {
    const copy = await _post(address(), record, message).then(readAs(sentReply));
    updateOrAddMessage({ ...message, ...copy, _uploading: false, sent: true }, channel);
  } catch (failure) {
    logCrash(tag)(failure);
    throw failure;
  }
}
