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
 * Calls `onChange` after a message that announces a change of any order, and after the socket has reconnected. For the
 * order with `shownOrderID`, calls `onChange` after every message, because laboratories announce changes in messages of
 * different types.
 */
export function useOnOrderChange(onChange: () => void, shownOrderID?: string): void {
  useSocketEvent('order message', orderMessageSchema, ({ type, orderid }) => {
    const isAboutShownOrder = !!shownOrderID && orderid === shownOrderID;
    if (changeMessageTypes.includes(type) || isAboutShownOrder) onChange();
  });
  useOnReconnect(onChange);
}
