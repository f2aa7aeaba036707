/*
 * Orders are taken in, priced, billed and moved through their states here, for the patient's
 * routes and the control panel alike. A new order goes through place, which checks it and hands it
 * to add; from then on move is the one way to change its status, since prices, bill, survey and
 * events hang on it. A paid bill calls back into move to confirm the order. Readers get a copy
 * from shown, which adds what depends on the clock, the chat and the bill. The by... helpers say
 * who is calling, and orderOf which order that caller may reach.
 */
import type { Context } from 'hono';

import type { OrderRecord } from '@/modules/orders/schemas';

import { day, toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { addressBook } from '../addressBook/addressBook.ts';
import { conversations } from '../messages/conversations.ts';
import { partners } from '../partners.ts';
import { gateway } from '../payments/gateway.ts';
import type { Transaction } from '../payments/Transaction.ts';
import { records } from '../records/records.ts';
import { surveys } from '../surveys.ts';
import { programmeCoupons } from '../wallet/programmeCoupons.ts';
import { attachedTo, documents } from './documents.ts';
import { isBeingPriced, type Kind, type Order, orderBook, status } from './OrderBook.ts';
import { expressCodeOf, partnerChat } from './partnerChat.ts';
import { correctPrices, labPrices, matchItems, matchTests, medicinePrices, openPrices } from './prices.ts';

/** Who orders: an account, by its own credential or by that of one of its patient records. */
export type Caller = { accountid: string; token?: string };

/**
 * These are the results in the reply's body. All are negative, so they cannot be confused with the
 * 1 of an order that was taken.
 */
export const refused = { tooMany: -1, unknownPartner: -2, failed: -3 };

const mostPendingADay = 10;
/** The laboratory takes a while to give a confirmed booking its own number. A walk-in's coupon has one at once. */
const endorsementDelay = 15_000;

/** What a patient decides. Prices, states and owners are the back end's to say. */
const given: string[] = [
  ...['firstname', 'middlename', 'lastname', 'mobilenumber', 'address', 'googlemaplink', 'locationid'],
  ...['locationconfirmed', 'fulfillmentmode', 'orderData', 'prescriptions', 'files', 'ids', 'coupons', 'opt_in'],
  ...['referrer', 'remarks', 'selectedBranch', 'branchName', 'timeOfAppointment', 'timeslotid', 'timeslotdesc'],
];

/**
 * Tests at home are done by partners of the diagnostics type, so that type serves two kinds of
 * order.
 */
const partnerTypes: Record<Kind, string> = {
  medicine: 'medicine',
  diagnostics: 'diagnostics',
  homeservicelabs: 'diagnostics',
  hpexpress: 'hpexpress',
};

const surveyKinds = {
  medicine: 'medicine',
  diagnostics: 'variro',
  homeservicelabs: 'homeservice',
  hpexpress: 'variro',
} as const;

/** Takes orders in and moves them on, for every route and handle that does. */
export function orderDesk(sandbox: Sandbox) {
  const book = sandbox.use(orderBook);
  const { sessions } = sandbox.use(accounts);
  const patientRecords = sandbox.use(records);
  const partnerList = sandbox.use(partners);
  const payments = sandbox.use(gateway);
  const programmes = sandbox.use(programmeCoupons);
  const addresses = sandbox.use(addressBook);
  const { belongsTo, noteOrder } = sandbox.use(documents);
  const questions = sandbox.use(surveys);
  const { tellStatus } = sandbox.use(partnerChat);
  const chats = sandbox.use(conversations);
  const now = () => sandbox.clock.now();
  // Both maps are keyed by the order object itself, so look them up with the order from the book;
  // a copy made by shown would find nothing.
  const confirmedAt = new Map<Order, number>();
  const bills = new Map<Order, Transaction>();

  function price(order: Order): void {
    // The sums stay open until the bill. An order that was given up keeps those that it had.
    if (order.ordertype === 'medicine' && order.status > 0 && !isBeingPriced(order))
      Object.assign(order, medicinePrices(order));
    // Lab requests end here without a price.
    if (order.ordertype !== 'homeservicelabs' && order.ordertype !== 'hpexpress') return;
    const patients = order.orderData ?? [];
    // Tests are matched once the laboratory has moved the order past pending. Before that, the
    // sums are worked out from the tests as the patient sent them.
    const isReviewed = order.status > status.pending;
    if (isReviewed) matchTests(patients);
    correctPrices(patients);
    const { total, ...prices } = labPrices(patients, order.ordertype === 'homeservicelabs', isReviewed);
    Object.assign(order, prices, { amount: total });
  }

  function bill(order: Order): void {
    const { orderid, accountid, orderrefno, ordertype, amount = 0 } = order;
    order.paymenttype = ordertype === 'medicine' ? 'paymentlink' : 'gcash';
    const transaction = payments.open({
      id: orderid,
      type: ordertype === 'medicine' ? 'pharmacycheckout' : 'homeservicelabs',
      accountid,
      title: `Order ${orderrefno}`,
      subtotal: amount,
      returnQuery: { type: ordertype === 'hpexpress' ? 'hpexpress' : 'order', orderid },
      onPaid: () => {
        order.paymentstatus = 'paid';
        // An order that was moved on by hand in the meantime is marked as paid but keeps its
        // status.
        if (order.status === status.awaitingPayment) move(order, status.confirmed);
      },
      isCalledOff: () => order.status < 0,
    });
    bills.set(order, transaction);
  }

  function openSurvey(order: Order, at: number): void {
    const { orderid, partnercode, token, daterequested: orderdate } = order;
    const subject = { feedbacktype: surveyKinds[order.ordertype], orderid, partnercode, orderdate, token };
    // The survey is opened once: an order that comes to its end a second time keeps the one it
    // has.
    order.surveyinfo ??= questions.open(order.accountid, `Order ${order.orderrefno}`, subject, at);
  }

  /** With a time it is a sample's past, of which no event tells. */
  function move(order: Order, to: number, past?: number): void {
    const at = past ?? now();
    // This needs the old status and so must be read before the next line overwrites it. Going from
    // 8 to 4 means that the bill was paid, while reaching 4 from elsewhere says nothing about
    // payment.
    const hasPaid = to === status.done || (order.status === status.awaitingPayment && to === status.confirmed);
    order.status = to;
    if (order.ordertype === 'medicine' && to > status.pending) matchItems(order);
    // Sums are settled before the order is marked as paid, and stay as they are afterwards. So an
    // unpaid order that is moved to done is priced one last time here.
    if (order.paymentstatus !== 'paid') price(order);
    if (hasPaid) order.paymentstatus = 'paid';
    // When the partner confirms or finishes an order by hand, its pending bill is cleared too. The
    // status has changed by then, so if clearing calls onPaid, that finds the order no longer
    // awaiting payment and does not move it again.
    if (hasPaid && bills.get(order)?.status === 'pending') bills.get(order)?.clear(at);
    // This follows the pricing because the bill takes the order's amount as it stands at this
    // moment.
    if (to === status.awaitingPayment && order.paymentstatus !== 'paid') bill(order);
    if (to === status.done) openSurvey(order, at);
    // The time is kept because an express booking gets its endorsement number a while after it.
    if (to === status.confirmed) confirmedAt.set(order, at);
    if (to === status.technologistOnRoad) order.staff = { title: 'RMT', firstname: 'Joanna', lastname: 'Mercado' };
    tellStatus(order, past);
  }

  function add(ordertype: Kind, details: OrderRecord & Caller & { partnercode: string }, at = now()): Order {
    const payment = ordertype === 'medicine' ? { paymenttype: 'cod', ...openPrices } : {};
    const daterequested = toISO(at);
    // The order of the spreads decides who wins: the details may replace the default payment
    // fields, but the kind and the date given here stand.
    const order = book.add({ ...payment, paymentstatus: 'unpaid', ...details, ordertype, daterequested });
    if (ordertype === 'diagnostics') order.loaId = `LOA${order.orderrefno}`;
    price(order);
    return order;
  }

  /** The reply to a new order. */
  function place(kind: Kind, caller: Caller, body: Record<string, unknown>) {
    const partner = partnerList.find(body.partnercode);
    // An unknown partner has no type and so fails this test as well.
    if (partner?.partnertype !== partnerTypes[kind]) return { result: refused.unknownPartner };
    // Only pending orders younger than a day count. With ten of them the next is refused, until
    // one moves on or grows old enough.
    const waiting = book
      .of(caller.accountid)
      .filter((order) => order.status === status.pending && now() - Date.parse(order.daterequested) < day);
    if (waiting.length >= mostPendingADay) return { result: refused.tooMany };

    // Anything else in the body is dropped, so an amount or a status sent along has no effect on
    // the order.
    const details: OrderRecord = Object.fromEntries(Object.entries(body).filter(([name]) => given.includes(name)));
    const couponids = (details.coupons ?? []).map(({ couponid = '' }) => couponid);
    const attached = attachedTo(details);
    // An order needs at least one attachment or one entry in orderData. Uploads, a saved address
    // if one is named, and coupons must all check out for the caller's account; empty lists pass.
    const isSound =
      (attached.length > 0 || Boolean(details.orderData?.length)) &&
      [...attached, ...picturesOf(details)].every((uploadid) => belongsTo(caller.accountid, uploadid)) &&
      (!details.locationid || addresses.find(caller.accountid, details.locationid)) &&
      programmes.areAvailable(caller.accountid, couponids);
    if (!isSound || partnerList.isBlocked(partner.partnercode)) return { result: refused.failed };

    // Coupons are used up after the last check, so a refused order costs the patient none.
    programmes.avail(couponids);
    // The caller is spread after the details and settles whose order it is. With a record's
    // credential this also stores the token that orderOf compares later.
    const order = add(kind, { ...details, ...caller, partnercode: partner.partnercode });
    noteOrder(order, attached);
    return { result: 1, orderid: order.orderid, daterequested: order.daterequested, status: order.status };
  }

  /** The order as it is sent, with what depends on the sandbox's address and clock. */
  function shown(order: Order): Order {
    const paymentlink = bills.has(order) ? payments.pageOf(order.orderid) : undefined;
    // Lab requests show their number at once, express bookings from 15 seconds after they were
    // confirmed. Without a confirmation the fallback makes the difference 0, so no number is
    // shown.
    const isEndorsed =
      order.ordertype === 'diagnostics' ||
      (order.ordertype === 'hpexpress' && now() - (confirmedAt.get(order) ?? now()) >= endorsementDelay);
    const isOnRoad = order.ordertype === 'medicine' && order.status === status.delivering;
    const [last] = chats.of('order', order.orderid);
    return {
      ...(last && { lastOrderMessage: last, lastMessageDate: last.date }),
      ...(paymentlink && { paymentlink, paymentoptions: { gcash: { paymentlink } } }),
      ...(isEndorsed && { hpEndorsementId: expressCodeOf(order) }),
      ...(isOnRoad && { deliverylink: `${sandbox.origin('site')}/tracking/${order.orderrefno}` }),
      ...order,
    };
  }

  const byAccount = (call: Context): Caller => ({ accountid: sessions.require(call).id });
  const byRecord = (call: Context): Caller => {
    const { token, holders } = patientRecords.require(call);
    // A record can have several holders; an order made with its credential is booked to the first
    // of them.
    const [accountid = ''] = holders;
    return { accountid, token };
  };
  // The scheme in the header decides, and a request without the header is treated as an account's.
  const byEither = (call: Context) =>
    call.req.header('authorization')?.startsWith('Token ') ? byRecord(call) : byAccount(call);

  /** A record's credential reaches only the orders that were made with it. */
  function orderOf({ accountid, token }: Caller, orderid: unknown): Order | undefined {
    const order = book.find(orderid);
    // With a token just the token is compared, and otherwise the account. An account can therefore
    // reach orders made with a record's credential if they were booked to it. An unknown order
    // matches neither way.
    return (token ? order?.token === token : order?.accountid === accountid) ? order : undefined;
  }

  return { book, add, place, move, shown, orderOf, byAccount, byRecord, byEither };
}

/**
 * An entry is either an upload's id or a set that holds several: "a" and a set with "b" and "c"
 * give a, b and c. This lets place check the owner of each picture.
 */
const picturesOf = ({ ids = [] }: OrderRecord): string[] =>
  ids.flatMap((set) => (typeof set === 'string' ? set : (set.ids ?? []).map(({ uploadid }) => uploadid)));
