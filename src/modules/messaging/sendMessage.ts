import { instantNow } from '@/core/clock';
import { logCrash } from '@/core/logging/logging';
import { untilItComes } from '@/core/reading/untilItComes';
import { readAs } from '@/core/replies/readAs';
import { GetAccessToken } from '@/core/requests/account';
import { orFound } from '@/core/requests/orFound';
import { isOutage } from '@/core/requests/RequestFailure';
import { _post } from '@/core/requests/requests';
import type { TokenObject } from '@/core/tokenObject';
import { uuid } from '@/core/uuid';
import type { FilePayload } from '@/modules/files/cloud/types';
import { UploadFile } from '@/modules/files/cloud/UploadFile';

import { type ChatItem, typedIn } from './chatItem';
import { LOGCRASH_TAGS, SenderValue } from './constants';
import { ENDPOINTS } from './endpoints';
import { inOrder } from './inOrder';
import { sentReply } from './replies';
import { type Conversation, channelOf, getMessages } from './service';
import { showAsSending, showAsUnsent } from './unsent';
import { hasArrived, updateOrAddMessage } from './updateOrAddMessage';

type PatientRecord = Partial<TokenObject> | null | undefined;

export type SendRequest = { messageData: ChatItem } & (
  | { type: 'combined'; tokenObject: PatientRecord }
  | { type: 'order'; tokenObject: PatientRecord; orderid: string }
  | { type: 'appointments'; tokenObject: string }
);

/** An urgent word isn't held up by a large file for long. Behind a text it waits, since it may correct that one. */
const times = { file: { pause: 500, longest: 10_000 }, text: { pause: 500, longest: 30_000 } };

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

/** What is written in one go, and how it reaches the other side. */
export type Sending = { chat: Conversation; messages: ChatItem[]; send(): Promise<unknown> };

export async function sendMessage(request: SendRequest): Promise<void> {
  const sending = sendingOf(request);
  return sending ? showAndSend(sending) : Promise.reject();
}

/** Shows messages at once, dimmed, and sends them a moment later. One that doesn't get through stays dimmed. */
export async function showAndSend(sending: Sending): Promise<void> {
  const channel = channelOf(sending.chat);
  const account = GetAccessToken();
  for (const message of sending.messages) showAsSending(message, channel);
  const kind = sending.messages.some(({ _uploading }) => _uploading) ? 'file' : 'text';
  await inOrder(channel, times[kind], () => (GetAccessToken() === account ? deliver(sending) : Promise.reject()));
}

/** The answer may be lost: then the chat tells what has arrived. */
async function deliver({ chat, messages, send }: Sending): Promise<void> {
  const channel = channelOf(chat);
  const account = GetAccessToken();
  const missing = () => messages.filter((message) => !hasArrived(message, channel));
  const look = async () => {
    await getMessages(chat);
    return missing().length === 0 || undefined;
  };
  try {
    await orFound<unknown>(send(), look);
  } catch (failure) {
    if (GetAccessToken() === account) for (const message of missing()) showAsUnsent(message, channel);
    // It counts as not sent until the chat tells otherwise.
    if (isOutage(failure)) untilItComes(() => getMessages(chat)).catch(() => {});
    throw failure;
  }
}

function sendingOf(request: SendRequest): Sending | undefined {
  const { messageData } = request;
  const messages = [messageData];
  const typed = typedIn(messageData);

  if (request.type === 'order') {
    const { tokenObject: token, orderid } = request;
    const chat = { type: 'order', token, orderid } as const;
    const extraFormData = { clientRefId: messageData.clientRefId, msg: typed };
    const send = () =>
      (messageData.type || messageData.msgtype) === 'file'
        ? UploadFile.order(messageData, token ?? {}, { extraFormData, orderid })
        : sendText(chat, () => ENDPOINTS.orderMessages(orderid), { ...messageData, orderid }, token);
    return { chat, messages, send };
  }

  const isFile = messageData.msgtype === 'attachment';
  if (request.type === 'appointments') {
    const token = request.tokenObject;
    if (!token) return void logCrash(LOGCRASH_TAGS.SEND_APPOINTMENT_NO_TOKEN)({ requestToken: token });
    const chat = { type: 'appointments', token } as const;
    const send = () =>
      isFile
        ? UploadFile.attachment(messageData, token, { extraFormData: { message: typed, requesttoken: token } })
        : sendText(chat, () => ENDPOINTS.specificAppointmentMessages__send(token), messageData);
    return { chat, messages, send };
  }

  const { tokenObject: token } = request;
  if (!token?.token) return;
  const chat = { type: 'combined', token } as const;
  const send = () =>
    isFile
      ? UploadFile.attachment(messageData, token, { extraFormData: { message: typed } })
      : sendText(chat, () => ENDPOINTS.chatsend, messageData, token);
  return { chat, messages, send };
}

async function sendText(chat: Conversation, address: () => string, message: ChatItem, record?: PatientRecord) {
  try {
    const copy = await _post(address(), record, message, { timeoutSeconds: 60 }).then(readAs(sentReply));
    updateOrAddMessage({ ...message, ...copy, _uploading: false, sent: true }, channelOf(chat));
  } catch (failure) {
    logCrash(chat.type === 'appointments' ? LOGCRASH_TAGS.SEND_APPOINTMENT : LOGCRASH_TAGS.SEND)(failure);
    throw failure;
  }
}
