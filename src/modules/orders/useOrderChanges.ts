import { id, optional, recordOf, text } from '@/core/replies/shapes';
import { OrderChatItemMessageTypes as Types } from '@/modules/messaging/constants';
import { useReconnected, useSocketEvent } from '@/modules/realtime/SocketContext';

const message = recordOf({ type: optional(text), orderid: optional(id) });
const changes: unknown[] = [Types.orderunavailableitems, Types.orderstatus, Types.paymentdetails];

/**
 * Tells when a partner has changed any of the account's orders, or may have during a cut. A laboratory tells of a
 * confirmed, moved or cancelled visit in many ways: all that it writes about the order that is `shown` counts.
 */
export function useOrderChanges(onChange: () => void, shown?: string): void {
  useSocketEvent('order message', message, ({ type, orderid }) => {
    if (changes.includes(type) || (shown && orderid === shown)) onChange();
  });
  useReconnected(onChange);
}
