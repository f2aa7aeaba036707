import { toObjectEnum } from '@/core/values';

/** The types of chats. @vocabulary */
export const MESSAGE_TYPES = {
  NORMAL: 'normal',
  SESSION: 'session',
  COMBINED: 'combined',
  ORDER: 'order',
  APPOINTMENTS: 'appointments',
} as const;

/** @vocabulary */
export const DefaultUsers = toObjectEnum(['doctor', 'patient', 'pharmacist', 'system']);
export const OtherUsers = toObjectEnum(['virtualSecretary', 'server']);

/** The values of a message's `from` in a chat with a clinic. */
export const SenderValue = { patient: 0, doctor: 1, server: 'server' } as const;
/**
 * The values of a message's `from` in an order chat. A new message of the patient has `SenderValue.patient` until the
 * back end's copy replaces it.
 */
export const OrderSenderValue = { pharmacist: '0', patient: '1' } as const;
/** The values of a message's `userid` in the chat of an online consultation. Other participants have other ids. */
export const SessionUserIds = { doctor: '100', patient: '200' } as const;

/** The values of a message's `msgtype` in a chat with a clinic. @vocabulary */
export const ChatItemMessageTypes = {
  ...toObjectEnum(['message', 'attachment', 'file', 'educ', 'pxbill', 'session', 'referralinvite', 'apptinvite']),
  babybookhealthupdate: 'baby-book-health-update',
} as const;

/** @vocabulary */
export const SessionChatItemMessageTypes = toObjectEnum(['text', 'file']);
/** @vocabulary */
export const SystemItemMessageTypes = toObjectEnum(['system']);

/** The values of a message's `type` in an order chat. */
export const OrderChatItemMessageTypes = toObjectEnum([
  'msg',
  'file',
  'paymentdetails',
  'orderstatus',
  'ordersummary',
  'staffdetails',
  'orderconfirmedmessage',
  'orderhomeservicereminder',
  'bookingformdetails',
  'ordersendpatientdetails',
  'ordersendcontactdetails',
  'orderconfirmmaplink',
  'orderunavailableitems',
  '__default',
]);

export const LOGCRASH_TAGS = {
  SESSION: 'GET_SESSION_MESSAGE',
  COMBINED: 'GET_COMBINED_MESSAGES',
  ORDER: 'GET_ORDER_MESSAGE',
  APPOINTMENT: 'GET_COMBINED_MESSAGES__appointment',
  APPOINTMENT_NO_TOKEN: 'GET_COMBINED_MESSAGES__appointment_noToken',
  SEND: 'SEND_MESSAGE',
  SEND_APPOINTMENT: 'SEND_MESSAGE__appointment',
  SEND_APPOINTMENT_NO_TOKEN: 'SEND_MESSAGE__appointment_noToken',
  SCREEN: 'Chatty',
  ORDER_SCREEN: 'OrderChat',
};
