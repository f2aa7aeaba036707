import { getCurrentTime } from '@/core/clock';
import { number, objectOf, optional, text } from '@/core/schemas/schema';

import { type ChatItem, dateExtractor } from '../chatItem';
import { chatItemSchema, objectOrJson } from '../schemas';

// The functions in this file convert messages from the socket, so that they have the same fields as fetched messages.

// Messages of the following types have an object in `msg`.
const structuredClinicMessageTypes = ['baby-book-health-update', 'apptinvite', 'referralinvite', 'pxbill'];
const structuredOrderMessageTypes = [
  'orderunavailableitems',
  'staffdetails',
  'orderconfirmedmessage',
  'orderhomeservicereminder',
  'bookingformdetails',
  'paymentdetails',
  'orderstatus',
];

const parseObject = objectOrJson(objectOf({}));
const parseContent = objectOrJson(chatItemSchema);

const getTimestamp = () => getCurrentTime().toISOString();

const addMissingDate = (message: ChatItem): ChatItem =>
  dateExtractor(message) ? message : { ...message, received: getTimestamp() };

/** Returns the fields of the object in `msg`, except the fields that the message itself also has, such as `id`. */
function getContentFields(message: ChatItem): ChatItem {
  const content: ChatItem = parseContent(message.msg) ?? {};
  const { id, type, msgtype, from, date, token, orderid, clientRefId, refId, uploadid, msg, ...otherFields } = content;
  return otherFields;
}

export function socketRoomMessageCleaner(payload: ChatItem): ChatItem {
  const { type = 'text', msg } = payload;
  const msgtype = type === 'text' ? 'message' : type;
  const content = structuredClinicMessageTypes.includes(type) ? parseObject(msg) : undefined;
  if (!content) return addMissingDate({ ...payload, msgtype });
  return addMissingDate({ ...payload, ...getContentFields(payload), msg: content, msgtype });
}

export function socketSessionMessageCleaner(payload: ChatItem): ChatItem {
  const { msgtype, id, refId = '' } = payload;
  const received = getTimestamp();
  if (msgtype === 'text') return { ...payload, id: id ?? refId + received, sent: true, received };
  if (msgtype === 'file') return { ...payload, mimetype: '', _uploading: false, sent: true, received };
  return payload;
}

export function socketOrderMessageCleaner(payload: ChatItem): ChatItem {
  const isStructured = structuredOrderMessageTypes.includes(payload.type ?? '');
  return addMissingDate(isStructured ? { ...payload, ...getContentFields(payload) } : payload);
}

const parseOrderFields = objectOf({
  orderstatus: optional(number),
  amount: optional(number),
  paymentstatus: optional(text),
  paymenttype: optional(text),
});

/** Returns the changed fields of the order, if the message contains any. */
export function extractUpdatedOrderData(message: ChatItem) {
  const { orderstatus, amount, paymentstatus, paymenttype } = parseOrderFields(message) ?? {};
  const payment = { amount, paymentstatus, paymenttype };
  if (message.type === 'orderstatus') return { status: orderstatus, ...payment };
  return message.type === 'paymentdetails' ? payment : {};
}
