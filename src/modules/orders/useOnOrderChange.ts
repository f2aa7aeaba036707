import { id, objectOf, optional, text } from '@/core/schemas/schema';
import { OrderChatItemMessageTypes } from '@/modules/messaging/constants';
import { useOnReconnect, useSocketEvent } from '@/modules/realtime/SocketContext';

const orderMessageSchema = objectOf({ type: optional(text), orderid: optional(id) });

const changeMessageTypes: unknown[] = [
  OrderChatItemMessageTypes.orderunavailableitems,
  OrderChatItemMessageTypes.orderstatus,
  OrderChatItemMessageTypes.paymentdetails,
];

/**
 * Calls `onChange` after messages that announce a change of an order. For the order with `shownOrderID`, every message
 * counts, because laboratories announce changes in messages of different types.
 */
export function useOnOrderChange(onChange: () => void, shownOrderID?: string): void {
  useSocketEvent('order message', orderMessageSchema, ({ type, orderid }) => {
    const isAboutShownOrder = !!shownOrderID && orderid === shownOrderID;
    if (changeMessageTypes.includes(type) || isAboutShownOrder) onChange();
  });
  useOnReconnect(onChange);
}
