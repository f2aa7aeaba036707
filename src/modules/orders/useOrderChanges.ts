import { optional, recordOf, text } from '@/core/requests/shapes';
import { OrderChatItemMessageTypes as Types } from '@/modules/messaging/constants';
import { useReconnected, useSocketEvent } from '@/modules/realtime/SocketContext';

const message = recordOf({ type: optional(text) });
const changes: unknown[] = [Types.orderunavailableitems, Types.orderstatus, Types.paymentdetails];

/** Tells when a partner has changed any of the account's orders, or may have during a cut. */
export function useOrderChanges(onChange: () => void): void {
  useSocketEvent('order message', message, ({ type }) => {
    if (changes.includes(type)) onChange();
  });
  useReconnected(onChange);
}
