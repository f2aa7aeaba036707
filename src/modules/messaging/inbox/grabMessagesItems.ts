import type { RootState } from '@/core/store/rootReducer';
import type { TokenObject } from '@/core/tokenObject';
import { getAppointmentId } from '@/modules/appointments/eventsListSlice';
import { PartnerCodes } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { checkStatusOngoing, isHomeVisitCancelled } from '@/modules/orders/status/stages';
import { isDoctorDeleted } from '@/modules/queueTokens/people/isDoctorDeleted';
import { billTypes } from '@/modules/transactions/constants';

import { channelIDCreator, isRawChannel } from '../channels';
import { chatItemKeyExtractor, dateExtractor, getMessageTime, isUnread } from '../chatItem';
import { hasChat } from '../order/hasChat';
import { chatItemSchema } from '../schemas';
import { type InboxData, type InboxItem, SORT_CONSTANTS as weights } from './types';

/** What the inbox is made of. */
export const selectInboxSources = (state: RootState) => ({
  newRequests: state.EventsList.newRequests,
  chatItems: state.Chat.chatItems,
  unreadCount: state.Unread.unreadCount,
  orders: state.Delivery.allOrders.data,
  partners: state.Partner.partners,
  bills: state.DoctorPatientsList.allBills.data,
  tokenData: state.DoctorPatientsList.data,
  doctorData: state.DoctorPatientsList.doctors,
});

type Sources = ReturnType<typeof selectInboxSources>;
type Entry = { item: InboxItem; channel?: string };

const weightOf = (unread: number) => (isUnread(unread) ? weights.unread : weights.read);

const checkArchivedStatus = ({ partnercode, status }: OrderRecord): boolean =>
  partnercode === PartnerCodes.vxhomeservicelabs ? isHomeVisitCancelled(status) : !checkStatusOngoing(status);

const clinicThreads = (records: TokenObject[], { chatItems, unreadCount, tokenData, doctorData }: Sources) =>
  records.flatMap(({ token }): Entry[] => {
    const channel = channelIDCreator.combined(token);
    if (!chatItems[channel]) return [];
    const [lastMessage] = chatItems[channel];
    const unread = unreadCount[channel] ?? 0;
    const doctorDeleted = isDoctorDeleted(doctorData[tokenData[token]?.doctor ?? '']);
    const weight = lastMessage ? weightOf(unread) : weights.nomsg;
    const item: InboxItem = {
      inboxItemType: lastMessage?.msgtype === 'session' ? 'SESSION' : 'MESSAGE',
      ...{ token, lastMessage, unread, doctorDeleted, date: dateExtractor(lastMessage) },
      __sortOrder: doctorDeleted ? weights.archived__nonorders : weight,
    };
    return [{ item, channel }];
  });

const orderThreads = ({ orders = [], partners, chatItems, unreadCount }: Sources) =>
  orders.flatMap((order): Entry[] => {
    if (!hasChat(order)) return [];
    const { amount, orderrefno, orderid, token, partnercode } = order;
    const channel = channelIDCreator.order(token, orderid);
    const newest = chatItems[channel]?.[0];
    const told = order.lastMessageDate || order.daterequested;
    const isNewer = getMessageTime(newest) > getMessageTime({ date: told });
    const [unread, archived] = [unreadCount[channel] ?? 0, checkArchivedStatus(order)];
    const item: InboxItem = {
      inboxItemType: 'ORDER',
      ...{ amount, orderrefno, orderid, token, selectedToken: token, partnercode, unread, archived },
      date: isNewer ? dateExtractor(newest) : told,
      _message: isNewer ? newest : order.lastOrderMessage,
      partnerData: partners.find((partner) => partner.partnercode === partnercode),
      __sortOrder: archived ? weights.archived__orders : weightOf(unread),
    };
    return [{ item, channel }];
  });

const unpaidBills = ({ bills = [] }: Sources): Entry[] =>
  bills
    .filter(({ status }) => status === billTypes.UNSETTLED)
    .map((bill) => ({ item: { ...bill, inboxItemType: 'BILL', date: bill.billDate, __sortOrder: weights.unsettled } }));

const requestThreads = ({ newRequests, chatItems, unreadCount }: Sources) =>
  newRequests.flatMap((request): Entry[] => {
    const requestid = getAppointmentId(request);
    const channel = channelIDCreator.appointments(requestid);
    const [newest, told] = [chatItems[channel]?.[0], chatItemSchema(request.lastMessage)];
    const lastMessage = getMessageTime(newest) > getMessageTime(told) ? newest : told;
    if (!lastMessage || !dateExtractor(lastMessage)) return [];
    const archived = request.status !== 'Pending';
    const item: InboxItem = {
      ...request,
      inboxItemType: 'MESSAGE',
      _eventType: 'newRequests',
      ...{ requestid, lastMessage, archived, date: dateExtractor(lastMessage) },
      // A chat that was never opened is marked, yet stands among the read ones.
      unread: unreadCount[channel] ?? 1,
      __sortOrder: archived ? weights.archived__nonorders : weightOf(unreadCount[channel] ?? 0),
    };
    return [{ item, channel }];
  });

/** Unpaid bills, then unread, read, empty and archived conversations; the newest first within each. */
export function grabMessagesItems(targetIDsTokens: TokenObject[], sources: Sources): InboxData {
  const entries = [
    ...clinicThreads(targetIDsTokens, sources),
    ...orderThreads(sources),
    ...unpaidBills(sources),
    ...requestThreads(sources),
  ];
  const ALL = entries
    .map(({ item }) => ({ item, time: getMessageTime({ date: item.date }) }))
    .sort((a, b) => b.item.__sortOrder - a.item.__sortOrder || b.time - a.time)
    .map(({ item }) => item);
  const newestKeys = entries.flatMap(({ channel }) =>
    channel ? [[channel, chatItemKeyExtractor(sources.chatItems[channel]?.[0])]] : [],
  );
  return {
    ALL,
    DOCTORS: ALL.filter(({ inboxItemType, token }) => inboxItemType !== 'ORDER' && !isRawChannel(token)),
    SERVICES: ALL.filter(({ inboxItemType }) => inboxItemType === 'ORDER'),
    latestMessageItems: Object.fromEntries(newestKeys),
    unreadCount: ALL.filter((item) => 'unread' in item && isUnread(item.unread)).length,
  };
}
