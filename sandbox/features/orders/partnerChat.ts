import { toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { files } from '../files/files.ts';
import { conversations, type Message } from '../messages/conversations.ts';
import { gateway } from '../payments/gateway.ts';
import { realtime } from '../realtime/realtime.ts';
import { type Order, status } from './OrderBook.ts';
import { itemsOf } from './prices.ts';

const pharmacist = 'Carla Reyes';
const awaitingResults = 9;

/** Only these partners can be written to. */
export const hasChat = ({ partnercode }: Order) => /^(didazedizu|vx)/.test(partnercode);

export const expressCodeOf = (order: Order) => `VV${order.orderrefno}`;

const visitOf = ({ timeOfAppointment }: Order) => timeOfAppointment && toISO(timeOfAppointment);

/** What the pharmacist and the laboratory write into an order's chat. With a time, a message is an old one. */
export function partnerChat(sandbox: Sandbox) {
  const chats = sandbox.use(conversations);
  const live = sandbox.use(realtime);
  const payments = sandbox.use(gateway);
  const { store } = sandbox.use(files);

  function write(order: Order, fields: Record<string, unknown>, at?: number, content?: () => object): Message {
    const { orderid, accountid, token = '' } = order;
    const message = chats.add('order', orderid, { ...fields, from: '0', orderid, token }, at);
    // Links name the sandbox's address, which isn't known yet when the samples are made.
    if (content) Object.defineProperty(message, 'msg', { enumerable: true, get: () => JSON.stringify(content()) });
    if (at) return message;
    if (token) live.toRecord(token, 'order message', message);
    else live.toAccount(accountid, 'order message', message);
    return message;
  }

  const say = (order: Order, msg: string, at?: number) => write(order, { type: 'msg', msg }, at);
  const send = (order: Order, type: string, content: object, at?: number, links?: () => object) =>
    write(order, { type }, at, () => ({ ...content, ...links?.() }));

  const stateOf = ({ status, amount, paymenttype, paymentstatus, partnercode, ordertype }: Order) => ({
    ...{ orderstatus: status, amount, paymenttype, paymentstatus, partnercode, ordertype },
  });

  function summary(order: Order, at?: number) {
    const { vatdiscount, salesdiscount, fees, deliveryfee, amount: totalamountafterdiscount } = order;
    const orderitems = itemsOf(order)
      .filter(({ matchType }) => matchType !== 'unavailable')
      .map((item) => item.targetProduct ?? item)
      .map(({ brandname, genericname, quantity = 1, unitPrice }) => ({
        ...(brandname && genericname ? { brandname, genericname } : { productName: brandname || genericname }),
        ...{ quantity, unitPrice },
      }));
    const totals = { vatdiscount, salesdiscount, fees, deliveryfee, totalamountafterdiscount };
    return send(order, 'ordersummary', { orderitems, ...totals }, at);
  }

  function tellOfMedicines(order: Order, at?: number) {
    const { status: now, orderid, orderrefno, paymenttype, cancelreason: reason } = order;
    if (now === status.awaitingPayment) summary(order, at);
    return send(order, 'orderstatus', { ...stateOf(order), reason, assigneduserid: pharmacist }, at, () => ({
      ...(paymenttype === 'paymentlink' && { paymentlink: payments.pageOf(orderid) }),
      ...(now === status.delivering && { deliverylink: `${sandbox.origin('site')}/tracking/${orderrefno}` }),
    }));
  }

  function tellOfBooking(order: Order, at?: number) {
    const { status: now, orderid, ordertype, selectedBranch, staff } = order;
    const schedule = visitOf(order);
    if (now === status.awaitingPayment) {
      const links = () => ({ paymentOptions: { gcash: { paymentlink: payments.pageOf(orderid) } } });
      return send(order, 'paymentdetails', { ...stateOf(order), id: orderid, schedule }, at, links);
    }
    if (now === status.confirmed && ordertype === 'hpexpress') {
      const visit = { timeOfAppointment: schedule, selectedBranch, hpEndorsementId: expressCodeOf(order) };
      return send(order, 'orderstatus', { ...stateOf(order), ...visit }, at);
    }
    if (now === status.confirmed) return send(order, 'orderconfirmedmessage', { amount: order.amount, schedule }, at);
    if (now === status.technologistOnRoad) {
      const { uploadid } = store.addSample('photo.jpg', {});
      return send(order, 'staffdetails', { staff: { ...staff, uploadid } }, at);
    }
    if (now === awaitingResults) return say(order, 'Your samples have reached our laboratory.', at);
    if (now === status.done) return say(order, 'Your results are ready. You will find them among your files.', at);
    if (now < 0) return say(order, `Your booking was cancelled. ${order.cancelreason ?? ''}`.trim(), at);
    return undefined;
  }

  return {
    say,
    send,
    summary,

    tellStatus(order: Order, at?: number): void {
      if (hasChat(order)) (order.ordertype === 'medicine' ? tellOfMedicines : tellOfBooking)(order, at);
    },

    tellUnavailable(order: Order): void {
      const unavailableItems = itemsOf(order)
        .filter(({ matchType }) => matchType === 'unavailable')
        .map(({ brandname, genericname, name }) => brandname || genericname || name);
      if (hasChat(order)) send(order, 'orderunavailableitems', { unavailableItems, assigneduserid: pharmacist });
    },

    tellContact(order: Order): Message | undefined {
      const { firstname, lastname, mobilenumber, address, staff } = order;
      const contact = { firstname, lastname, mobilenumber, city: address?.city, street: address?.street, staff };
      if (hasChat(order))
        return send(order, 'ordersendcontactdetails', { ...contact, timeOfAppointment: visitOf(order) });
      return undefined;
    },

    remind: (order: Order) =>
      send(order, 'orderhomeservicereminder', {
        patient: { firstname: order.firstname },
        timeOfAppointment: visitOf(order),
      }),

    sendPhoto(order: Order): Message {
      const { uploadid, filename, mimetype } = store.addSample('prescriptionPhoto.jpg', { accountid: order.accountid });
      return write(order, { type: 'file', uploadid, filename, mimetype, msg: '' });
    },
  };
}
