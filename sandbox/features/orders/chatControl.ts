import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { conversations, type Message } from '../messages/conversations.ts';
import { isOpen, type Kind, type Order, orderBook } from './OrderBook.ts';
import { hasChat, partnerChat } from './partnerChat.ts';

const somePlace = 'https://www.google.com/maps/place/14.6349+121.0354/@14.6349,121.0354,18z/';

/** Read and write in the chats of orders, as the pharmacist or the laboratory. */
export function chatControl(sandbox: Sandbox) {
  const book = sandbox.use(orderBook);
  const chats = sandbox.use(conversations);
  const partner = sandbox.use(partnerChat);
  const { control } = sandbox;

  const bookings: Kind[] = ['homeservicelabs', 'hpexpress'];
  const cards: Record<string, { label: string; of: Kind[]; send(order: Order): Message | undefined }> = {
    photo: { label: 'Send a photo', of: ['medicine', ...bookings], send: partner.sendPhoto },
    summary: { label: 'Send the summary', of: ['medicine'], send: partner.summary },
    maplink: {
      label: 'Ask about the place',
      of: ['medicine'],
      send(order) {
        const { googlemaplink = somePlace } = order as { googlemaplink?: string };
        return partner.send(order, 'orderconfirmmaplink', { googlemaplink });
      },
    },
    proof: {
      label: 'Ask for a proof of payment',
      of: ['medicine'],
      send(order) {
        const { amount, partnercode, paymentstatus } = order;
        order.paymenttype = 'gcash';
        return partner.send(order, 'paymentdetails', { amount, partnercode, paymentstatus, paymenttype: 'gcash' });
      },
    },
    reminder: { label: 'Remind of the visit', of: ['homeservicelabs'], send: partner.remind },
    contact: { label: 'Send the booking’s details', of: bookings, send: partner.tellContact },
    patients: {
      label: 'Send the patients’ details',
      of: bookings,
      send: (order) => partner.send(order, 'ordersendpatientdetails', { patients: order.orderData }),
    },
  };

  const orderIn = (call: Context): Order => {
    const order = book.find(call.req.param('id'));
    if (!order || !hasChat(order)) throw httpError(404, 'There is no such order with a chat.');
    return order;
  };

  control.get('/orders/:id/messages', 'The chat of an order, the newest first.', (call) =>
    call.json(chats.of('order', orderIn(call).orderid)),
  );
  control.post('/orders/:id/messages', 'The pharmacist or the laboratory writes a `text`.', async (call) => {
    const { text } = await parseTexts(call, 'text');
    if (!text) throw httpError(400, 'This needs a `text`.');
    return call.json(partner.say(orderIn(call), text));
  });
  control.post('/orders/:id/messages/:kind', `They send one of: ${Object.keys(cards).join(', ')}.`, (call) => {
    const order = orderIn(call);
    const card = cards[call.req.param('kind') ?? ''];
    if (!card?.of?.includes(order.ordertype)) throw httpError(400, 'Such an order has no such message.');
    return call.json(card.send(order) ?? {});
  });

  function rowsOf(order: Order) {
    const path = `/orders/${order.orderid}/messages`;
    const other = order.ordertype === 'medicine' ? 'Pharmacist' : 'Laboratory';
    const buttons = [
      { label: 'Write', post: path, fields: { text: 'Good day! How may we help you?' } },
      ...Object.entries(cards)
        .filter(([, card]) => card.of.includes(order.ordertype))
        .map(([kind, { label }]) => ({ label, post: `${path}/${kind}` })),
    ];
    const last = chats.of('order', order.orderid).slice(0, 3).reverse();
    const lines = last.map(({ from, type, filename, msg }) => {
      const hasWords = type === 'msg' || type === 'file';
      const words = hasWords ? [filename, msg].filter(Boolean).join(': ') : 'a card about the order';
      return { text: `${from === '1' ? 'Patient' : other}: ${words}`, isSaid: true };
    });
    return [{ text: `${other} about order ${order.orderrefno}`, buttons }, ...lines];
  }

  control.section('Chats about open orders', ({ account }) =>
    book.of(account.id).filter(hasChat).filter(isOpen).flatMap(rowsOf),
  );
}
