/*
 * Writes the partner's side of an order's chat: plain texts, cards and photos. The exported
 * functions build the content from the current order and pass it to `sendMessage`, which stores
 * the message and, unless it belongs to the past, emits it over the socket. Cards carry their
 * content as JSON in `msg`, built anew at each reading, whereas the order's fields are picked when
 * the card is sent. `sendStatus` is the entry point for status changes and chooses between the
 * medicine and laboratory variants.
 */
import { toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { fileFeature } from '../files/files.ts';
import { chatStoreFeature, type Message, orderChatSenders } from '../messages/chatStore.ts';
import { paymentGatewayFeature } from '../payments/gateway.ts';
import { socketFeature } from '../realtime/realtime.ts';
import { type Order, orderStatus } from './orderStore.ts';
import { getOrderItems } from './prices.ts';

const pharmacistName = 'Carla Reyes';

/**
 * Only the start of the partner code counts: `vx1` would match, `avx` wouldn't.
 */
const codesOfPartnersWithChat = /^(didazedizu|vx)/;

export const hasChat = ({ partnercode }: Order) => codesOfPartnersWithChat.test(partnercode);

/** Returns the booking number at the partner laboratory. */
export const getEndorsementID = (order: Order) => `VV${order.orderrefno}`;

/**
 * Without an appointment the falsy value is returned as it is and `toISO` isn't called. An
 * undefined date then disappears from the card when the content is turned into JSON.
 */
const getVisitDate = ({ timeOfAppointment }: Order) => timeOfAppointment && toISO(timeOfAppointment);

/**
 * Returns the fields that all chat messages about the status of an order contain. `partnercode` is the code of the
 * pharmacy or laboratory.
 */
const getStatusFields = ({ status, amount, paymenttype, paymentstatus, partnercode, ordertype }: Order) => ({
  orderstatus: status,
  amount,
  paymenttype,
  paymentstatus,
  partnercode,
  ordertype,
});

/**
 * Adds the functions with which the pharmacist and the laboratory write in the chat of an order. With a `pastTime`, the
 * message is added to the chat's history, and the app gets no socket event.
 */
export function partnerChatFeature(sandbox: Sandbox) {
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const socket = sandbox.getFeature(socketFeature);
  const paymentGateway = sandbox.getFeature(paymentGatewayFeature);
  const { fileStore } = sandbox.getFeature(fileFeature);

  // All messages of this feature pass through here. Without `getContent`, `msg` is whatever
  // `fields` contains; with it, `msg` becomes a getter, which has to be in place before the
  // message is emitted.
  function sendMessage(
    order: Order,
    fields: Record<string, unknown>,
    { pastTime, getContent }: { pastTime?: number; getContent?: () => object } = {},
  ): Message {
    const { orderid, accountid, token = '' } = order;
    // `from`, `orderid` and `token` come last, so `fields` can't override them.
    const allFields = { ...fields, from: orderChatSenders.partner, orderid, token };
    const message = chatStore.add('order', orderid, allFields, pastTime);
    // Some messages contain URLs with the port of the sandbox. When the sample messages are created, the port isn't
    // known yet. So the getter creates the content whenever the message is read.
    if (getContent)
      Object.defineProperty(message, 'msg', { enumerable: true, get: () => JSON.stringify(getContent()) });
    if (pastTime) return message;
    // An order with a token is announced to the record with that token, and any other order to the
    // whole account.
    if (token) socket.emitToRecord(token, 'order message', message);
    else socket.emitToAccount(accountid, 'order message', message);
    return message;
  }

  const sendText = (order: Order, msg: string, pastTime?: number) =>
    sendMessage(order, { type: 'msg', msg }, { pastTime });

  /** Sends a message that the app shows as a card. `getURLs` adds fields with URLs to the content. */
  const sendCard = (
    order: Order,
    type: string,
    content: object,
    { pastTime, getURLs }: { pastTime?: number; getURLs?: () => object } = {},
  ) => sendMessage(order, { type }, { pastTime, getContent: () => ({ ...content, ...getURLs?.() }) });

  // Uses the prices already stored on the order and calculates nothing, so they must be set
  // beforehand. It leaves out unavailable items and prefers `targetProduct`, just as
  // `calculateMedicinePrices` does, so the listed items fit the total.
  function sendSummary(order: Order, pastTime?: number) {
    const { vatdiscount, salesdiscount, fees, deliveryfee, amount: totalamountafterdiscount } = order;
    const availableItems = getOrderItems(order).filter(({ matchType }) => matchType !== 'unavailable');
    const products = availableItems.map((item) => item.targetProduct ?? item);
    const orderitems = products.map(({ brandname, genericname, quantity = 1, unitPrice }) => {
      // The two name fields are sent only as a pair. An item made by `createOrderItem` has no
      // generic name, so its brand name is sent as `productName`.
      const nameFields =
        brandname && genericname ? { brandname, genericname } : { productName: brandname || genericname };
      return { ...nameFields, quantity, unitPrice };
    });
    const content = { orderitems, vatdiscount, salesdiscount, fees, deliveryfee, totalamountafterdiscount };
    return sendCard(order, 'ordersummary', content, { pastTime });
  }

  function sendStatusOfMedicineOrder(order: Order, pastTime?: number) {
    const { status, orderid, orderrefno, paymenttype, cancelreason: reason } = order;
    // While payment is awaited, two messages go out: first the summary with the prices, then the
    // status card.
    if (status === orderStatus.awaitingPayment) sendSummary(order, pastTime);
    const content = { ...getStatusFields(order), reason, assigneduserid: pharmacistName };
    // Spreading `false` adds nothing, so each link appears only under its condition. `status` and
    // `paymenttype` were read at sending, so an old card keeps its kind of link after the order
    // has moved on; only the URL itself is worked out again.
    const getURLs = () => ({
      ...(paymenttype === 'paymentlink' && { paymentlink: paymentGateway.getPaymentURL(orderid) }),
      ...(status === orderStatus.delivering && { deliverylink: `${sandbox.getOrigin('site')}/tracking/${orderrefno}` }),
    });
    sendCard(order, 'orderstatus', content, { pastTime, getURLs });
  }

  function sendStatusOfLabOrder(order: Order, pastTime?: number) {
    const { status, orderid, ordertype, selectedBranch, staff, amount } = order;
    const schedule = getVisitDate(order);
    // Any negative status, including a failure, is reported as a cancellation. `trim` removes the
    // space left over when there is no reason.
    if (status < 0) {
      const text = `Your booking was cancelled. ${order.cancelreason ?? ''}`.trim();
      sendText(order, text, pastTime);
      return;
    }
    // Statuses without a case, such as `pending` and `processing`, send nothing.
    switch (status) {
      case orderStatus.awaitingPayment: {
        const content = { ...getStatusFields(order), id: orderid, schedule };
        const getURLs = () => ({ paymentOptions: { gcash: { paymentlink: paymentGateway.getPaymentURL(orderid) } } });
        sendCard(order, 'paymentdetails', content, { pastTime, getURLs });
        break;
      }
      case orderStatus.confirmed: {
        // Only `hpexpress` orders need the branch and the booking number, for example `VV12345678`
        // for the reference number 12345678. Other laboratory orders get a card with just the
        // amount and the schedule.
        if (ordertype !== 'hpexpress') {
          sendCard(order, 'orderconfirmedmessage', { amount, schedule }, { pastTime });
          break;
        }
        const hpEndorsementId = getEndorsementID(order);
        const visitFields = { timeOfAppointment: schedule, selectedBranch, hpEndorsementId };
        sendCard(order, 'orderstatus', { ...getStatusFields(order), ...visitFields }, { pastTime });
        break;
      }
      case orderStatus.technologistOnTheWay: {
        // No owner: the photo is public.
        const { uploadid } = fileStore.addSample('photo.jpg', {});
        // The new `uploadid` overrides one in `staff`. The order itself isn't changed, so the
        // photo is known only to this card.
        sendCard(order, 'staffdetails', { staff: { ...staff, uploadid } }, { pastTime });
        break;
      }
      case orderStatus.awaitingResults:
        sendText(order, 'Your samples have reached our laboratory.', pastTime);
        break;
      case orderStatus.done:
        sendText(order, 'Your results are ready. You will find them among your files.', pastTime);
        break;
    }
  }

  // `sendStatus`, `sendUnavailableItems` and `sendBookingDetails` do nothing for partners without
  // a chat. The other functions don't check `hasChat` and send in any case.
  return {
    sendText,
    sendCard,
    sendSummary,

    sendStatus(order: Order, pastTime?: number): void {
      if (!hasChat(order)) return;
      if (order.ordertype === 'medicine') sendStatusOfMedicineOrder(order, pastTime);
      else sendStatusOfLabOrder(order, pastTime);
    },

    sendUnavailableItems(order: Order): void {
      if (!hasChat(order)) return;
      // This is the counterpart of the filter in `sendSummary`: items whose `matchType` is
      // `unavailable` are listed here and missing there. Each is shown by the first name it has.
      const unavailableItems = getOrderItems(order)
        .filter(({ matchType }) => matchType === 'unavailable')
        .map(({ brandname, genericname, name }) => brandname || genericname || name);
      sendCard(order, 'orderunavailableitems', { unavailableItems, assigneduserid: pharmacistName });
    },

    // Returns the sent message, or undefined if the partner has no chat. An order without an
    // address is allowed; city and street are then left out of the JSON.
    sendBookingDetails(order: Order): Message | undefined {
      if (!hasChat(order)) return undefined;
      const { firstname, lastname, mobilenumber, address, staff } = order;
      return sendCard(order, 'ordersendcontactdetails', {
        firstname,
        lastname,
        mobilenumber,
        city: address?.city,
        street: address?.street,
        staff,
        timeOfAppointment: getVisitDate(order),
      });
    },

    sendReminder: (order: Order) =>
      sendCard(order, 'orderhomeservicereminder', {
        patient: { firstname: order.firstname },
        timeOfAppointment: getVisitDate(order),
      }),

    sendPhoto(order: Order): Message {
      // Unlike the technologist's photo, this file is stored with the order's account as its
      // owner.
      const { uploadid, filename, mimetype } = fileStore.addSample('prescriptionPhoto.jpg', {
        accountid: order.accountid,
      });
      // The upload fields belong on the message itself and not in JSON inside `msg`, so this
      // bypasses `sendCard`.
      return sendMessage(order, { type: 'file', uploadid, filename, mimetype, msg: '' });
    },
  };
}
