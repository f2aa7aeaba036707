import type { ServerEvent, SocketHandler } from './events';

/**
 * The handlers of events that matter on every screen. The code of a handler is only loaded when an event arrives.
 * Events that only matter on one screen are handled there, with `useSocketEvent`.
 */
export const socketHandlers: Partial<Record<ServerEvent, () => SocketHandler>> = {
  'room message': () => require('@/modules/messaging/live/socketHandlers').onRoomMessage,
  'order message': () => require('@/modules/messaging/live/socketHandlers').onOrderMessage,
  sessionmessage: () => require('@/modules/messaging/live/socketHandlers').onSessionMessage,
  sharedfile: () => require('@/modules/messaging/live/socketHandlers').sharedFileHandler,
  'new-survey': () => require('@/modules/feedback/prompts').onReceiveFeedback,
  'new-order-survey': () => require('@/modules/feedback/prompts').onReceiveFeedback,
  'odbooking-accept': () => require('@/modules/onDemand/socketHandlers').socket__odBookingAccept,
  'odbooking-reject': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-forapproval': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-payment': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-cancel': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-autocancel': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-paymentexpire': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
};
