import { appConfig } from '@/core/config';
import { logTokenObject } from '@/core/logging/extras';
import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { forEachConcurrent } from '@/core/reading/forEachConcurrent';
import { GetAccessToken } from '@/core/requests/account';
import { withCrashReport } from '@/core/requests/parseResponse';
import { convertToParams } from '@/core/requests/path';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { _get, type ApiResponse } from '@/core/requests/requests';
import { describeBadResponse } from '@/core/schemas/describeBadResponse';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { unlessArchived } from '@/modules/queueTokens/records/ignoreIfArchived';

import { channelIDCreator } from './channels';
import { type ChatItem, getMessageTime } from './chatItem';
import { Chat, type Conversations } from './chatSlice';
import { LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { mergeNewestPage } from './mergeMessages';
import { messagesResponseSchema } from './schemas';

type PatientRecord = Partial<TokenObject> | null | undefined;

const noPatientToken = { errorMessage: 'Patient token is empty!' };

/** Which conversation, and under whose record. */
export type Conversation =
  | { type: 'combined'; token: PatientRecord }
  | { type: 'session'; token: PatientRecord; channel: string }
  | { type: 'order'; token: PatientRecord; orderid: string }
  | { type: 'appointments'; token: string };

type Page = {
  /** Asks for what is older than this message, and for the newest page where it is missing. */
  before?: ChatItem;
  ignoreUnreadCount?: boolean;
};

/** Fetches a page of one conversation into the store, the newest first. */
export async function getMessages(conversation: Conversation, { before, ignoreUnreadCount }: Page = {}) {
  const page = await fetchPage(conversation, before);
  const channel = getChannel(conversation);
  if (before) store.dispatch(Chat.concatenateChatItems({ [channel]: { messages: page } }));
  else storeNewestPages({ [channel]: page }, Date.now(), ignoreUnreadCount);
  return page;
}

export function getChannel(conversation: Conversation): string {
  const { type, token } = conversation;
  if (type === 'appointments') return channelIDCreator.appointments(token);
  if (type === 'session') return channelIDCreator.session(token?.token, conversation.channel);
  return type === 'order'
    ? channelIDCreator.order(token?.token, conversation.orderid)
    : channelIDCreator.combined(token?.token);
}

async function fetchPage(conversation: Conversation, before?: ChatItem): Promise<ChatItem[]> {
  const { type, token } = conversation;
  const query = convertToParams(before && { lasttimestamp: String(getMessageTime(before)) });
  if (type === 'appointments') {
    if (!token) logCrash(LOGCRASH_TAGS.APPOINTMENT_NO_TOKEN)({ requestToken: token });
    return readPage(LOGCRASH_TAGS.APPOINTMENT, () => _get(ENDPOINTS.specificAppointmentMessages(token) + query));
  }
  if (type === 'order') {
    const page = async () =>
      _get(ENDPOINTS.orderMessages(conversation.orderid) + query, token).then(parseAs(messagesResponseSchema));
    return withCrashReport(LOGCRASH_TAGS.ORDER, page(), logTokenObject(token));
  }
  if (!token?.accesstoken) throw noPatientToken;
  if (type === 'combined')
    return readPage(LOGCRASH_TAGS.COMBINED, () => _get(ENDPOINTS.combinedMessages + query, token));
  const request = () => _get(ENDPOINTS.sessionMessage(conversation.channel), token);
  return (await readPage(LOGCRASH_TAGS.SESSION, request, logTokenObject(token))).reverse();
}

/** Stores the chats of the newest records in one step. Gives the tokens of those that didn't come. */
export async function getCombinedMessagesBatched(records: TokenObject[]): Promise<string[]> {
  const [account, start] = [GetAccessToken(), Date.now()];
  const pages: Conversations = {};
  const failed: string[] = [];
  await forEachConcurrent(records.slice(-appConfig.tokenLimit).reverse(), async (record) => {
    try {
      if (GetAccessToken() !== account) return;
      const chat: Conversation = { type: 'combined', token: record };
      const page = await fetchPage(chat).catch(unlessArchived(record));
      if (page) pages[getChannel(chat)] = page;
    } catch {
      failed.push(record.token);
    }
  });
  if (Object.keys(pages).length && GetAccessToken() === account) storeNewestPages(pages, start);
  return failed;
}

async function readPage(tag: string, request: () => Promise<ApiResponse>, extras?: string): Promise<ChatItem[]> {
  try {
    return parseAs(messagesResponseSchema)(await request());
  } catch (failure) {
    logCrash(tag, describeBadResponse(failure as RequestFailure, COMMON_TAG_MESSAGES.NON_ARRAY))(failure, extras);
    throw failure;
  }
}

/** Joined before they reach the store, so that the unread counts see the whole conversations too. */
function storeNewestPages(pages: Conversations, fetchedAt: number, ignoreUnreadCount?: boolean): void {
  const { chatItems } = store.getState().Chat;
  const lists = Object.entries(pages).map(([channel, page]) => [
    channel,
    mergeNewestPage(chatItems[channel] ?? [], page),
  ]);
  const times = Object.keys(pages).map((channel) => [channel, fetchedAt]);
  store.dispatch(Chat.updateChatItems(Object.fromEntries(lists), Object.fromEntries(times), ignoreUnreadCount));
}
