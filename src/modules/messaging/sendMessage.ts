import { getCurrentTime } from '@/core/clock';
import { logCrash } from '@/core/logging/logging';
import { retryOnOutage } from '@/core/reading/retry';
import { GetAccessToken } from '@/core/requests/account';
import { isOutage } from '@/core/requests/RequestFailure';
import { _post } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { uuid } from '@/core/uuid';
import type { FilePayload } from '@/modules/files/cloud/types';
import { UploadFile } from '@/modules/files/cloud/UploadFile';

import { type ChatItem, getTypedText } from './chatItem';
import { LOGCRASH_TAGS, SenderValue } from './constants';
import { ENDPOINTS } from './endpoints';
import { sentResponseSchema } from './schemas';
import { sendInOrder } from './sendInOrder';
import { showAsFailed, showAsSending } from './sendingStatus';
import { type Conversation, getChannel, getMessages } from './service';
import { hasServerCopy, updateOrAddMessage } from './updateOrAddMessage';

/** What is said in a call goes by the live connection instead. */
type WrittenChat = Exclude<Conversation, { type: 'session' }>;

/** An urgent word isn't held up by a large file for long. Behind a text it waits, since it may correct that one. */
const times = { file: { pause: 500, longest: 10_000 }, text: { pause: 500, longest: 30_000 } };

/** What the patient has just written to a clinic. */
export function createMessage(text?: string, file?: FilePayload): ChatItem {
  const id = uuid();
  const attachment = file && {
    ...file,
    mimetype: file.mimetype || file.type,
    msgtype: 'attachment',
    uploadid: file.uri,
    _uploading: true,
  };
  const own = { from: SenderValue.patient, msg: text, message: text, id, _id: id, clientRefId: id };
  return { sent: false, date: getCurrentTime().toISOString(), msgtype: 'message', ...attachment, ...own };
}

/** What is written in one go, and how it reaches the other side. */
type Sending = { chat: Conversation; messages: ChatItem[]; send(): Promise<unknown> };

/** Fails at once where the app doesn't know whose chat it is. */
export async function sendMessage(chat: WrittenChat, message: ChatItem): Promise<void> {
  const { type, token } = chat;
  if (type === 'appointments' && !token) logCrash(LOGCRASH_TAGS.SEND_APPOINTMENT_NO_TOKEN)({ requestToken: token });
  const isKnown = type === 'order' || Boolean(typeof token === 'string' ? token : token?.token);
  if (!isKnown) return Promise.reject();
  const send = () => (isFile(message) ? upload(chat, message) : sendText(chat, message));
  await showAndSend({ chat, messages: [message], send });
}

const isFile = ({ _uploading }: ChatItem) => Boolean(_uploading);

/** Shows messages at once, dimmed, and sends them a moment later. One that doesn't get through stays dimmed. */
export async function showAndSend(sending: Sending): Promise<void> {
  const channel = getChannel(sending.chat);
  const account = GetAccessToken();
  for (const message of sending.messages) showAsSending(message, channel);
  const kind = sending.messages.some(isFile) ? 'file' : 'text';
  await sendInOrder(channel, times[kind], () => (GetAccessToken() === account ? deliver(sending) : Promise.reject()));
}

/** The answer may be lost: then the chat tells what has arrived. */
async function deliver({ chat, messages, send }: Sending): Promise<void> {
  const channel = getChannel(chat);
  const account = GetAccessToken();
  const missing = () => messages.filter((message) => !hasServerCopy(message, channel));
  const look = async () => {
    await getMessages(chat);
    return missing().length === 0 || undefined;
  };
  try {
    await verifyOnFailure<unknown>(send(), look);
  } catch (failure) {
    if (GetAccessToken() === account) for (const message of missing()) showAsFailed(message, channel);
    // It counts as not sent until the chat tells otherwise.
    if (isOutage(failure)) retryOnOutage(() => getMessages(chat)).catch(() => {});
    throw failure;
  }
}

function upload(chat: WrittenChat, file: ChatItem): Promise<unknown> {
  const words = getTypedText(file);
  if (chat.type === 'order') {
    const extraFormData = { clientRefId: file.clientRefId, msg: words };
    return UploadFile.order(file, chat.token ?? {}, { extraFormData, orderid: chat.orderid });
  }
  const request = chat.type === 'appointments' && { requesttoken: chat.token };
  return UploadFile.attachment(file, chat.token, { extraFormData: { message: words, ...request } });
}

async function sendText(chat: WrittenChat, message: ChatItem): Promise<void> {
  try {
    const copy = await post(chat, message).then(parseAs(sentResponseSchema));
    updateOrAddMessage({ ...message, ...copy, _uploading: false, sent: true }, getChannel(chat));
  } catch (failure) {
    logCrash(chat.type === 'appointments' ? LOGCRASH_TAGS.SEND_APPOINTMENT : LOGCRASH_TAGS.SEND)(failure);
    throw failure;
  }
}

async function post(chat: WrittenChat, message: ChatItem) {
  const options = { timeoutSeconds: 60 };
  if (chat.type === 'order') return _post(ENDPOINTS.orderMessages(chat.orderid), chat.token, message, options);
  if (chat.type === 'combined') return _post(ENDPOINTS.chatsend, chat.token, message, options);
  return _post(ENDPOINTS.specificAppointmentMessages__send(chat.token), undefined, message, options);
}
