import type { RootState } from '@/core/store/rootReducer';
import type { TokenObject } from '@/core/tokenObject';
import { getAppointmentId } from '@/modules/appointments/eventsListSlice';
import { PartnerCodes } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { checkStatusOngoing, isHomeVisitCancelled } from '@/modules/orders/status/stages';
import { isDoctorDeleted } from '@/modules/queueTokens/people/isDoctorDeleted';
import { billTypes } from '@/modules/transactions/constants';

import { channelIDCreator, createClinicChannel, isAnnouncementChat } from '../channels';
import { chatItemKeyExtractor, dateExtractor, getMessageTime, isUnread } from '../chatItem';
import { hasChat } from '../order/hasChat';
import { chatItemSchema as parseChatItem } from '../schemas';
import { type ClinicThread, type InboxData, type InboxItem, SORT_CONSTANTS } from './types';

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

type InboxSources = ReturnType<typeof selectInboxSources>;
/** A bill has no chat, so it has no channel. */
type ItemWithChannel = { item: InboxItem; channel?: string };

const getSortOrder = (unreadCount: number) => (isUnread(unreadCount) ? SORT_CONSTANTS.unread : SORT_CONSTANTS.read);

function isOrderArchived({ partnercode, status }: OrderRecord): boolean {
  const isHomeVisit = partnercode === PartnerCodes.vxhomeservicelabs;
  return isHomeVisit ? isHomeVisitCancelled(status) : !checkStatusOngoing(status);
}

type ClinicChat = Pick<ClinicThread, 'doctorDeleted' | 'lastMessage' | 'unread'>;

function getClinicSortOrder({ doctorDeleted, lastMessage, unread }: ClinicChat): number {
  if (doctorDeleted) return SORT_CONSTANTS.archived__nonorders;
  return lastMessage ? getSortOrder(unread) : SORT_CONSTANTS.nomsg;
}

function createClinicItems(patientRecords: TokenObject[], sources: InboxSources): ItemWithChannel[] {
  const { chatItems, unreadCount: unreadCounts, tokenData, doctorData } = sources;
  return patientRecords.flatMap(({ token }) => {
    const channel = createClinicChannel(token);
    const messagesNewestFirst = chatItems[channel];
    if (!messagesNewestFirst) return [];

    const [lastMessage] = messagesNewestFirst;
    const unread = unreadCounts[channel] ?? 0;
    const doctorKey = tokenData[token]?.doctor ?? '';
    const doctorDeleted = isDoctorDeleted(doctorData[doctorKey]);
    const item: InboxItem = {
      inboxItemType: lastMessage?.msgtype === 'session' ? 'SESSION' : 'MESSAGE',
      token,
      lastMessage,
      unread,
      doctorDeleted,
      date: dateExtractor(lastMessage),
      __sortOrder: getClinicSortOrder({ doctorDeleted, lastMessage, unread }),
    };
    return [{ item, channel }];
  });
}

function createOrderItems({
  orders = [],
  partners,
  chatItems,
  unreadCount: unreadCounts,
}: InboxSources): ItemWithChannel[] {
  return orders.filter(hasChat).map((order) => {
    const { amount, orderrefno, orderid, token, partnercode } = order;
    const channel = channelIDCreator.order(token, orderid);
    // The stored chat can contain a newer message than the list of orders.
    const storedMessage = chatItems[channel]?.[0];
    const newestDateInOrderList = order.lastMessageDate || order.daterequested;
    const isStoredMessageNewer = getMessageTime(storedMessage) > getMessageTime({ date: newestDateInOrderList });
    const unreadMessageCount = unreadCounts[channel] ?? 0;
    const archived = isOrderArchived(order);
    const item: InboxItem = {
      inboxItemType: 'ORDER',
      amount,
      orderrefno,
      orderid,
      token,
      // The order's chat gets this item as its route params, and reads the token from `selectedToken`.
      selectedToken: token,
      partnercode,
      unread: unreadMessageCount,
      archived,
      date: isStoredMessageNewer ? dateExtractor(storedMessage) : newestDateInOrderList,
      _message: isStoredMessageNewer ? storedMessage : order.lastOrderMessage,
      partnerData: partners.find((partner) => partner.partnercode === partnercode),
      __sortOrder: archived ? SORT_CONSTANTS.archived__orders : getSortOrder(unreadMessageCount),
    };
    return { item, channel };
  });
}

function createBillItems({ bills = [] }: InboxSources): ItemWithChannel[] {
  const unpaidBills = bills.filter(({ status }) => status === billTypes.UNSETTLED);
  return unpaidBills.map((bill) => ({
    item: { ...bill, inboxItemType: 'BILL', date: bill.billDate, __sortOrder: SORT_CONSTANTS.unsettled },
  }));
}

function createRequestItems({ newRequests, chatItems, unreadCount: unreadCounts }: InboxSources): ItemWithChannel[] {
  return newRequests.flatMap((request) => {
    const requestid = getAppointmentId(request);
    const channel = channelIDCreator.appointments(requestid);
    const storedMessage = chatItems[channel]?.[0];
    const newestMessageInRequestList = parseChatItem(request.lastMessage);
    const isStoredMessageNewer = getMessageTime(storedMessage) > getMessageTime(newestMessageInRequestList);
    const lastMessage = isStoredMessageNewer ? storedMessage : newestMessageInRequestList;
    const messageDate = dateExtractor(lastMessage);
    if (!lastMessage || !messageDate) return [];

    const archived = request.status !== 'Pending';
    const storedUnreadCount = unreadCounts[channel];
    // A chat that was never opened has no stored count. The inbox shows it as unread, but sorts it among the read
    // chats.
    const shownUnreadCount = storedUnreadCount ?? 1;
    const sortedUnreadCount = storedUnreadCount ?? 0;
    const item: InboxItem = {
      ...request,
      inboxItemType: 'MESSAGE',
      _eventType: 'newRequests',
      requestid,
      lastMessage,
      archived,
      date: messageDate,
      unread: shownUnreadCount,
      __sortOrder: archived ? SORT_CONSTANTS.archived__nonorders : getSortOrder(sortedUnreadCount),
    };
    return [{ item, channel }];
  });
}

function sortItems(items: InboxItem[]): InboxItem[] {
  // Parse each date only once, because the comparison runs many times.
  const datedItems = items.map((item) => ({ item, time: getMessageTime({ date: item.date }) }));
  datedItems.sort((a, b) => b.item.__sortOrder - a.item.__sortOrder || b.time - a.time);
  return datedItems.map(({ item }) => item);
}

/**
 * Creates the inbox: unpaid bills, then unread, read, empty and archived chats. Within each of these groups, the newest
 * item comes first.
 */
export function grabMessagesItems(patientRecords: TokenObject[], sources: InboxSources): InboxData {
  const itemsWithChannels = [
    ...createClinicItems(patientRecords, sources),
    ...createOrderItems(sources),
    ...createBillItems(sources),
    ...createRequestItems(sources),
  ];
  const ALL = sortItems(itemsWithChannels.map(({ item }) => item));
  const latestMessageItems: Record<string, string> = {};
  for (const { channel } of itemsWithChannels) {
    if (!channel) continue;
    // The stored messages start with the newest one.
    const newestMessage = sources.chatItems[channel]?.[0];
    latestMessageItems[channel] = chatItemKeyExtractor(newestMessage);
  }
  return {
    ALL,
    // The chats with clinics, the chats about appointment requests, and the unpaid bills.
    DOCTORS: ALL.filter(({ inboxItemType, token }) => inboxItemType !== 'ORDER' && !isAnnouncementChat(token)),
    SERVICES: ALL.filter(({ inboxItemType }) => inboxItemType === 'ORDER'),
    latestMessageItems,
    unreadCount: ALL.filter((item) => 'unread' in item && isUnread(item.unread)).length,
  };
}
