import { appConfig } from '@/core/config';
import { inTurns } from '@/core/inTurns';
import { logTokenObject } from '@/core/logging/extras';
import { logCrash } from '@/core/logging/logging';
import { COMMON_TAG_MESSAGES } from '@/core/logging/vocabulary';
import { GetAccessToken } from '@/core/requests/account';
import { convertToParams } from '@/core/requests/path';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { readAs } from '@/core/requests/readAs';
import { reasonOf } from '@/core/requests/reasonOf';
import { reported } from '@/core/requests/reported';
import { _get, type Reply } from '@/core/requests/requests';
import type { RequestOptions } from '@/core/requests/send';
import { settle } from '@/core/requests/settle';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { channelIDCreator } from './channels';
import type { ChatItem } from './chatItem';
import { Chat, type Conversations } from './chatSlice';
import { LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { withNewestPage } from './joinMessages';
import { messagesReply } from './replies';

export type FetchConfig = {
  /** Gets the page, the newest first. */
  success?: (messages: ChatItem[], channel: string) => void;
  catch?: (failure: unknown) => void;
  finally?: () => void;
  params?: { lasttimestamp?: string };
  shouldDispatchToStore?: boolean;
  /** Marks an older page: the place of the message from which it is asked for. */
  lastChatItemIndex?: number;
  ignoreUnreadCount?: boolean;
  networkRequestConfig?: RequestOptions;
};

type PatientRecord = Partial<TokenObject> | null | undefined;

export type MessagesRequest = { isAllowed?: boolean; config?: FetchConfig } & (
  | { type: 'combined'; token: PatientRecord }
  | { type: 'session'; token: PatientRecord; channel: string }
  | { type: 'order'; token: PatientRecord; orderid: string }
  | { type: 'appointments'; token: string }
);

const notAllowed = { type: 'isAllowedFalse' };
const noPatientToken = { errorMessage: 'Patient token is empty!' };

/** Tells a fetch that came too soon after the last from one that failed. */
export const getMessages__isAllowedError = (failure: unknown): boolean => failure === notAllowed;

/** Fetches a page of one conversation into the store. */
export function getMessages(request: MessagesRequest): void {
  const { isAllowed, config = {} } = request;
  if (!isAllowed) refuse(notAllowed, config);
  else if (request.type === 'combined') getCombinedMessage(request.token, config);
  else if (request.type === 'session') getSessionMessage(request.token, request.channel, config);
  else if (request.type === 'order') getOrderMessages(request.token, request.orderid, config);
  else getSpecificAppointmentMessages(request.token, config);
}

function getCombinedMessage(record: PatientRecord, config: FetchConfig = {}): void {
  if (record?.token) deliver(fetchCombined(record, config), channelIDCreator.combined(record.token), config);
  else refuse(noPatientToken, config);
}

function getSessionMessage(record: PatientRecord, channelid: string, config: FetchConfig = {}): void {
  if (!record?.token) {
    refuse(noPatientToken, config);
    return;
  }
  const request = () => _get(ENDPOINTS.sessionMessage(channelid), record, config.networkRequestConfig);
  const page = readPage(LOGCRASH_TAGS.SESSION, request, logTokenObject(record)).then((oldest) => oldest.reverse());
  deliver(page, channelIDCreator.session(record.token, channelid), config);
}

function getOrderMessages(record: PatientRecord, orderid: string, config: FetchConfig = {}): void {
  const fetch = async () =>
    _get(ENDPOINTS.orderMessages(orderid) + convertToParams(config.params), record).then(readAs(messagesReply));
  const page = reported(LOGCRASH_TAGS.ORDER, fetch(), logTokenObject(record));
  deliver(page, channelIDCreator.order(record?.token, orderid), config);
}

function getSpecificAppointmentMessages(requestToken: string, config: FetchConfig = {}): void {
  if (!requestToken) {
    logCrash(LOGCRASH_TAGS.APPOINTMENT_NO_TOKEN)({ requestToken });
    refuse({ requestToken }, config);
    return;
  }
  const request = () => {
    const address = ENDPOINTS.specificAppointmentMessages(requestToken) + convertToParams(config.params);
    return _get(address, undefined, {}, true, true, `${requestToken}--getAppointmentMessages`);
  };
  deliver(readPage(LOGCRASH_TAGS.APPOINTMENT, request), channelIDCreator.appointments(requestToken), config);
}

/** Stores the chats of the newest records in one step. One that doesn't come keeps what it had. Tells whether all came. */
export async function getCombinedMessagesBatched(records: TokenObject[], done?: () => void): Promise<boolean> {
  const [account, start] = [GetAccessToken(), Date.now()];
  const pages: Conversations = {};
  let isWhole = true;
  await inTurns(records.slice(-appConfig.tokenLimit).reverse(), async (record) => {
    try {
      if (GetAccessToken() === account) pages[channelIDCreator.combined(record.token)] = await fetchCombined(record);
    } catch (failure) {
      // A request that a newer one replaced has lost nothing.
      if (!(failure as RequestFailure)._isCancel) isWhole = false;
    }
  });
  if (Object.keys(pages).length && GetAccessToken() === account) storeNewestPages(pages, start);
  done?.();
  return isWhole;
}

function fetchCombined(record: Partial<TokenObject>, { params }: FetchConfig = {}): Promise<ChatItem[]> {
  const address = ENDPOINTS.combinedMessages + convertToParams(params);
  return readPage(LOGCRASH_TAGS.COMBINED, () =>
    _get(address, record, {}, true, true, `${record.token}--combinedMessage`),
  );
}

async function readPage(tag: string, request: () => Promise<Reply>, extras?: string): Promise<ChatItem[]> {
  try {
    return readAs(messagesReply)(await request());
  } catch (failure) {
    logCrash(tag, reasonOf(failure as RequestFailure, COMMON_TAG_MESSAGES.NON_ARRAY))(failure, extras);
    throw failure;
  }
}

const refuse = (reason: object, config: FetchConfig) =>
  settle(Promise.reject(reason), { catch: config.catch, finally: config.finally });

function deliver(page: Promise<ChatItem[]>, channel: string, config: FetchConfig): void {
  const { shouldDispatchToStore = true, lastChatItemIndex, ignoreUnreadCount } = config;
  const keep = (messages: ChatItem[]) => {
    if (lastChatItemIndex === undefined) storeNewestPages({ [channel]: messages }, Date.now(), ignoreUnreadCount);
    else if (lastChatItemIndex >= 0) store.dispatch(Chat.concatenateChatItems({ [channel]: { messages } }));
  };
  const success = (messages: ChatItem[]) => {
    if (shouldDispatchToStore) keep(messages);
    config.success?.(messages, channel);
  };
  settle(page, { ...config, success });
}

/** Joined before they reach the store, so that the unread counts see the whole conversations too. */
function storeNewestPages(pages: Conversations, fetchedAt: number, ignoreUnreadCount?: boolean): void {
  const { chatItems } = store.getState().Chat;
  const lists = Object.entries(pages).map(([channel, page]) => [
    channel,
    withNewestPage(chatItems[channel] ?? [], page),
  ]);
  const times = Object.keys(pages).map((channel) => [channel, fetchedAt]);
  store.dispatch(Chat.updateChatItems(Object.fromEntries(lists), Object.fromEntries(times), ignoreUnreadCount));
}
