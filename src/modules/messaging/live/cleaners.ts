import { getCurrentTime } from '@/core/clock';
import { number, objectOf, optional, text } from '@/core/schemas/schema';

import { type ChatItem, dateExtractor } from '../chatItem';
import { chatItemSchema, valueOrJson } from '../schemas';

// What the socket brings, made like what a fetch brings.

const structuredRoomTypes = ['baby-book-health-update', 'apptinvite', 'referralinvite', 'pxbill'];
const structuredOrderTypes = [
  ...['orderunavailableitems', 'staffdetails', 'orderconfirmedmessage', 'orderhomeservicereminder'],
  ...['bookingformdetails', 'paymentdetails', 'orderstatus'],
];

const now = () => getCurrentTime().toISOString();
const dated = (item: ChatItem): ChatItem => (dateExtractor(item) ? item : { ...item, received: now() });

/** The fields of a structured `msg`, but for those that say which message it is. */
function fieldsOf(payload: ChatItem): ChatItem {
  const content: ChatItem = valueOrJson(chatItemSchema)(payload.msg) ?? {};
  const { id, type, msgtype, from, date, token, orderid, clientRefId, refId, uploadid, msg, ...fields } = content;
  return fields;
}

export function socketRoomMessageCleaner(payload: ChatItem): ChatItem {
  const { type = 'text', msg } = payload;
  const content = structuredRoomTypes.includes(type) && valueOrJson(objectOf({}))(msg);
  const read = content && { ...fieldsOf(payload), msg: content };
  return dated({ ...payload, ...read, msgtype: type === 'text' ? 'message' : type });
}

export function socketSessionMessageCleaner(payload: ChatItem): ChatItem {
  const { msgtype, id, refId = '' } = payload;
  const received = now();
  if (msgtype === 'text') return { ...payload, id: id ?? refId + received, sent: true, received };
  return msgtype === 'file' ? { ...payload, mimetype: '', _uploading: false, sent: true, received } : payload;
}

export const socketOrderMessageCleaner = (payload: ChatItem): ChatItem =>
  dated(structuredOrderTypes.includes(payload.type ?? '') ? { ...payload, ...fieldsOf(payload) } : payload);

const orderFields = objectOf({
  orderstatus: optional(number),
  amount: optional(number),
  paymentstatus: optional(text),
  paymenttype: optional(text),
});

/** What a message of an order's chat tells of the order itself. */
export function extractUpdatedOrderData(item: ChatItem) {
  const { orderstatus, amount, paymentstatus, paymenttype } = orderFields(item) ?? {};
  const payment = { amount, paymentstatus, paymenttype };
  if (item.type === 'orderstatus') return { status: orderstatus, ...payment };
  return item.type === 'paymentdetails' ? payment : {};
}
