import { toObjectEnum } from '@/core/values';
import type { Appointment } from '@/modules/appointments/types';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import type { OrderRecord } from '@/modules/orders/schemas';
import type { Bill } from '@/modules/transactions/schemas';

import type { ChatItem } from '../chatItem';

export const InboxItemTypes = toObjectEnum(['MESSAGE', 'SESSION', 'ORDER', 'SYSTEM', 'NEWREQUEST', 'RECLAIM', 'BILL']);

/** The views of the inbox. */
const dataMapping = toObjectEnum(['ALL', 'DOCTORS', 'SERVICES']);
export type InboxView = keyof typeof dataMapping;

/** The heavier stands first. */
export const SORT_CONSTANTS = {
  unsettled: 32,
  unread: 16,
  read: 8,
  nomsg: 4,
  archived__orders: 2,
  archived__nonorders: 1,
};

type Sorted = { __sortOrder: number; date?: string };
type Thread = Sorted & { unread: number };

/** The chat of a patient record, or one of the app's own threads. Without a last message it is empty. */
export type ClinicThread = Thread & {
  inboxItemType: 'MESSAGE' | 'SESSION';
  token: string;
  lastMessage?: ChatItem;
  doctorDeleted: boolean;
};

export type RequestThread = Thread &
  Omit<Appointment, 'lastMessage'> & {
    inboxItemType: 'MESSAGE';
    _eventType: 'newRequests';
    requestid: string;
    lastMessage: ChatItem;
    archived: boolean;
  };

export type OrderThread = Thread &
  Pick<OrderRecord, 'amount' | 'orderrefno' | 'orderid' | 'token' | 'partnercode'> & {
    inboxItemType: 'ORDER';
    selectedToken?: string;
    _message?: ChatItem;
    partnerData?: PartnerRecord;
    archived: boolean;
  };

type BillItem = Sorted & Bill & { inboxItemType: 'BILL' };

export type InboxItem = ClinicThread | RequestThread | OrderThread | BillItem;

export type InboxData = Record<InboxView, InboxItem[]> & {
  /** By channel, the key of its newest message. */
  latestMessageItems: Record<string, string>;
  /** Of conversations, not of messages. */
  unreadCount: number;
};

export const InitialMessagesData: InboxData = {
  ALL: [],
  DOCTORS: [],
  SERVICES: [],
  latestMessageItems: {},
  unreadCount: 0,
};
