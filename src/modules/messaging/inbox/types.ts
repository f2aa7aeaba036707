import { toObjectEnum } from '@/core/values';
import type { Appointment } from '@/modules/appointments/types';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import type { OrderRecord } from '@/modules/orders/schemas';
import type { Bill } from '@/modules/transactions/schemas';

import type { ChatItem } from '../chatItem';

export const InboxItemTypes = toObjectEnum(['MESSAGE', 'SESSION', 'ORDER', 'SYSTEM', 'NEWREQUEST', 'RECLAIM', 'BILL']);

/** The inbox can show all items, only the items of doctors (chats and bills), or only the chats about orders. */
const dataMapping = toObjectEnum(['ALL', 'DOCTORS', 'SERVICES']);
export type InboxView = keyof typeof dataMapping;

/** The inbox shows items with a higher number first. */
export const SORT_CONSTANTS = {
  unsettled: 32,
  unread: 16,
  read: 8,
  nomsg: 4,
  archived__orders: 2,
  archived__nonorders: 1,
};

type SortFields = { __sortOrder: number; date?: string };
type ThreadFields = SortFields & { unread: number };

/** The chat with a clinic, or an announcement chat. `lastMessage` is missing if the chat is empty. */
export type ClinicThread = ThreadFields & {
  inboxItemType: 'MESSAGE' | 'SESSION';
  token: string;
  lastMessage?: ChatItem;
  doctorDeleted: boolean;
};

/** The chat about a new patient's appointment request. */
export type RequestThread = ThreadFields &
  Omit<Appointment, 'lastMessage'> & {
    inboxItemType: 'MESSAGE';
    _eventType: 'newRequests';
    requestid: string;
    lastMessage: ChatItem;
    archived: boolean;
  };

export type OrderThread = ThreadFields &
  Pick<OrderRecord, 'amount' | 'orderrefno' | 'orderid' | 'token' | 'partnercode'> & {
    inboxItemType: 'ORDER';
    selectedToken?: string;
    _message?: ChatItem;
    partnerData?: PartnerRecord;
    archived: boolean;
  };

type BillItem = SortFields & Bill & { inboxItemType: 'BILL' };

export type InboxItem = ClinicThread | RequestThread | OrderThread | BillItem;

export type InboxData = Record<InboxView, InboxItem[]> & {
  /** The key of the newest message, by channel. No screen uses this field. */
  latestMessageItems: Record<string, string>;
  /**
   * The number of chats with unread messages, not the number of messages. The dot on the Messages tab doesn't depend on
   * this number: see `useHasUnread`.
   */
  unreadCount: number;
};

export const InitialMessagesData: InboxData = {
  ALL: [],
  DOCTORS: [],
  SERVICES: [],
  latestMessageItems: {},
  unreadCount: 0,
};
