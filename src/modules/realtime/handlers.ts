import type { ServerEvent, SocketHandler } from './events';

/**
 * Returns the handlers of events that the app handles on every screen. Events that only matter on an open screen are
 * handled there, with `useSocketEvent`. The code of a handler is loaded when its first event arrives.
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
