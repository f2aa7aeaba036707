import { id, objectOf, optional, text } from '@/core/schemas/schema';
import { OrderChatItemMessageTypes } from '@/modules/messaging/constants';
import { useOnReconnect, useSocketEvent } from '@/modules/realtime/SocketContext';

const orderMessage = objectOf({ type: optional(text), orderid: optional(id) });

const changeTypes: unknown[] = [
  OrderChatItemMessageTypes.orderunavailableitems,
  OrderChatItemMessageTypes.orderstatus,
  OrderChatItemMessageTypes.paymentdetails,
];

/**
 * Calls `onChange` when a partner changes one of the account's orders, and after the socket has reconnected. A laboratory
 * announces changes in messages of any type, so every message about the order `shownOrderID` counts as a change.
 */
export function useOnOrderChange(onChange: () => void, shownOrderID?: string): void {
  useSocketEvent('order message', orderMessage, ({ type, orderid }) => {
    const isAboutShownOrder = !!shownOrderID && orderid === shownOrderID;
    if (changeTypes.includes(type) || isAboutShownOrder) onChange();
  });
  useOnReconnect(onChange);
}
