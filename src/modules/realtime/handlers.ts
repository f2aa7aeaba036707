import type { ServerEvent, SocketHandler } from './events';

/**
 * For each event that matters on every screen, a function that loads the handler. The handler is only loaded when an
 * event arrives. Events that only matter on one screen are handled there, with `useSocketEvent`.
 */
export const socketHandlerLoaders: Partial<Record<ServerEvent, () => SocketHandler>> = {
  'room message': () => require('@/modules/messaging/live/socketHandlers').onRoomMessage,
  'order message': () => require('@/modules/messaging/live/socketHandlers').onOrderMessage,
  sessionmessage: () => require('@/modules/messaging/live/socketHandlers').onSessionMessage,
  sharedfile: () => require('@/modules/messaging/live/socketHandlers').sharedFileHandler,
  'new-survey': () => require('@/modules/feedback/prompts').onReceiveFeedback,
  'new-order-survey': () => require('@/modules/feedback/prompts').onReceiveFeedback,
  // "odbooking" means on-demand booking.
  'odbooking-accept': () => require('@/modules/onDemand/socketHandlers').socket__odBookingAccept,
  'odbooking-reject': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-forapproval': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-payment': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-cancel': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-autocancel': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
  'odbooking-paymentexpire': () => require('@/modules/onDemand/socketHandlers').socket__odBookingChange,
};
