import { id, objectOf, optional, text } from '@/core/schemas/schema';
import { OrderChatItemMessageTypes } from '@/modules/messaging/constants';
import { useOnReconnect, useSocketEvent } from '@/modules/realtime/SocketContext';

const orderMessageSchema = objectOf({ type: optional(text), orderid: optional(id) });

/** The types of messages that announce a change of an order. */
const changeMessageTypes: unknown[] = [
  OrderChatItemMessageTypes.orderunavailableitems,
  OrderChatItemMessageTypes.orderstatus,
  OrderChatItemMessageTypes.paymentdetails,
];

/**
 * Calls `onChange` when a partner has changed one of the account's orders, and after the socket has reconnected. With
 * `shownOrderID`, every message about this order counts as a change, because laboratories announce changes in other
 * types of messages.
 */
export function useOnOrderChange(onChange: () => void, shownOrderID?: string): void {
  useSocketEvent('order message', orderMessageSchema, ({ type, orderid }) => {
    const isAboutShownOrder = !!shownOrderID && orderid === shownOrderID;
    if (changeMessageTypes.includes(type) || isAboutShownOrder) onChange();
  });
  useOnReconnect(onChange);
}
