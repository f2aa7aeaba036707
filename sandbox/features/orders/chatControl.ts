/*
 * Control endpoints and buttons let a tester write in the chat of an order as the pharmacist or
 * the laboratory. One table of sample messages drives it all: its keys are the last part of the
 * endpoint's path, its labels go on the buttons, and its order types decide which orders may get
 * which message. Both the endpoints and the section go by hasChat, so an order without a chat is
 * refused by the former and left out of the latter. The sending itself is done by the partner
 * chat.
 */
import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { chatStoreFeature, type Message, orderChatSenders } from '../messages/chatStore.ts';
import { isOpen, type Order, type OrderType, orderStoreFeature } from './orderStore.ts';
import { hasChat, partnerChatFeature } from './partnerChat.ts';

const defaultMapURL = 'https://www.google.com/maps/place/14.6349+121.0354/@14.6349,121.0354,18z/';

/**
 * A sender may come back with no message; the endpoint then answers with an empty object.
 */
type SampleMessage = { label: string; orderTypes: OrderType[]; send(order: Order): Message | undefined };

/** Adds the /control endpoints that send messages to the patient, as if a pharmacist or a laboratory wrote them. */
export function orderChatControlFeature(sandbox: Sandbox) {
  const orderStore = sandbox.getFeature(orderStoreFeature);
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const { sendBookingDetails, sendCard, sendPhoto, sendReminder, sendSummary, sendText } =
    sandbox.getFeature(partnerChatFeature);
  const { control } = sandbox;

  const labBookingTypes: OrderType[] = ['homeservicelabs', 'hpexpress'];
  // A new entry here is enough to add a message: the endpoint, its description and the buttons are
  // all derived from this table.
  const sampleMessages: Record<string, SampleMessage> = {
    photo: { label: 'Send a photo', orderTypes: ['medicine', ...labBookingTypes], send: sendPhoto },
    summary: { label: 'Send the summary', orderTypes: ['medicine'], send: (order) => sendSummary(order) },
    maplink: {
      label: 'Ask to confirm the location',
      orderTypes: ['medicine'],
      send(order) {
        // The default applies when the order has no link at all, that is when the field is
        // undefined; a null would be passed on as it is.
        const { googlemaplink = defaultMapURL } = order as { googlemaplink?: string };
        return sendCard(order, 'orderconfirmmaplink', { googlemaplink });
      },
    },
    proof: {
      label: 'Ask for a proof of payment',
      orderTypes: ['medicine'],
      send(order) {
        const { amount, partnercode, paymentstatus } = order;
        const paymenttype = 'gcash';
        // Asking for the proof also changes the order itself, so later reads of it show gcash as
        // the payment type, whatever the patient chose before.
        order.paymenttype = paymenttype;
        return sendCard(order, 'paymentdetails', { amount, partnercode, paymentstatus, paymenttype });
      },
    },
    reminder: { label: 'Send a reminder', orderTypes: ['homeservicelabs'], send: sendReminder },
    contact: { label: 'Send the booking details', orderTypes: labBookingTypes, send: sendBookingDetails },
    patients: {
      label: 'Send the patients’ details',
      orderTypes: labBookingTypes,
      send: (order) => sendCard(order, 'ordersendpatientdetails', { patients: order.orderData }),
    },
  };

  // An unknown order and one without a chat give the same 404, so the handlers need not tell them
  // apart.
  const requireOrderWithChat = (context: Context): Order => {
    const order = orderStore.find(context.req.param('id'));
    if (!order || !hasChat(order)) throw httpError(404, 'There is no such order with a chat.');
    return order;
  };

  control.get('/orders/:id/messages', 'Lists the messages in the chat of an order, newest first.', (context) =>
    context.json(chatStore.getMessages('order', requireOrderWithChat(context).orderid)),
  );
  control.post('/orders/:id/messages', 'The pharmacist or the laboratory sends a `text`.', async (context) => {
    const { text } = await parseTexts(context, 'text');
    // The text is checked before the order is looked up, so a missing text gives 400 even when the
    // id is unknown as well.
    if (!text) throw httpError(400, 'This needs a `text`.');
    return context.json(sendText(requireOrderWithChat(context), text));
  });
  control.post(
    '/orders/:id/messages/:kind',
    `The pharmacist or the laboratory sends a message of this kind: ${Object.keys(sampleMessages).join(', ')}.`,
    (context) => {
      const order = requireOrderWithChat(context);
      const sampleMessage = sampleMessages[context.req.param('kind') ?? ''];
      // An unknown kind yields undefined and so ends in the 400 below. The second question mark
      // matters for names that every object inherits: "toString" finds a function, which has no
      // orderTypes, and is refused too instead of throwing.
      const isForOrderType = sampleMessage?.orderTypes?.includes(order.ordertype);
      if (!isForOrderType) throw httpError(400, 'That kind of message does not exist for this order.');
      return context.json(sampleMessage?.send(order) ?? {});
    },
  );

  // The first row carries the title and the buttons, and the messages follow as indented rows. The
  // button paths are those of the two POST endpoints above, so they have to change together.
  function createRows(order: Order) {
    const path = `/orders/${order.orderid}/messages`;
    const partnerName = order.ordertype === 'medicine' ? 'Pharmacist' : 'Laboratory';
    const buttonsForSamples = Object.entries(sampleMessages)
      .filter(([, { orderTypes }]) => orderTypes.includes(order.ordertype))
      .map(([kind, { label }]) => ({ label, postPath: `${path}/${kind}` }));
    const writeButton = { label: 'Write', postPath: path, editableFields: { text: 'Good day! How may we help you?' } };

    // The messages come newest first, so the slice takes the latest three and the reversal puts
    // them in reading order, with the newest at the bottom.
    const latestMessages = chatStore.getMessages('order', order.orderid).slice(0, 3).reverse();
    const messageRows = latestMessages.map(({ from, type, filename, msg }) => {
      const senderName = from === orderChatSenders.patient ? 'Patient' : partnerName;
      const hasText = type === 'msg' || type === 'file';
      // A file with a caption reads as "scan.jpg: My prescription". A missing name or text is
      // dropped along with its colon, and other types are cards with no text of their own to show.
      const messageText = hasText ? [filename, msg].filter(Boolean).join(': ') : 'a card about the order';
      return { text: `${senderName}: ${messageText}`, isIndented: true };
    });
    const title = `${partnerName} about order ${order.orderrefno}`;
    return [{ text: title, buttons: [writeButton, ...buttonsForSamples] }, ...messageRows];
  }

  control.addSection('Chats about open orders', ({ account }) =>
    orderStore.getOrders(account.id).filter(hasChat).filter(isOpen).flatMap(createRows),
  );
}
