import type { Context } from 'hono';

import type { OrderRecord } from '@/modules/orders/schemas';

import { dayMs, toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { addressBookFeature } from '../addressBook/addressBook.ts';
import { chatStoreFeature } from '../messages/chatStore.ts';
import { partnerFeature } from '../partners.ts';
import { paymentGatewayFeature } from '../payments/gateway.ts';
import type { Transaction } from '../payments/Transaction.ts';
import { recordFeature } from '../records/records.ts';
import { surveyFeature } from '../surveys.ts';
import { programmeCouponFeature } from '../wallet/programmeCoupons.ts';
import { getAttachedFiles, orderDocumentFeature } from './orderDocuments.ts';
import { isBeingPriced, type Order, type OrderType, orderStatus, orderStoreFeature } from './orderStore.ts';
import { getEndorsementID, partnerChatFeature } from './partnerChat.ts';
import {
  calculateLabPrices,
  calculateMedicinePrices,
  correctTestPrices,
  findMissingTestCodes,
  matchProducts,
  unknownMedicinePrices,
} from './prices.ts';

/**
 * The account that sent a request. If the request has the credential of a patient record, `token` is the token of this
 * record.
 */
export type Caller = { accountid: string; token?: string };

/** Values of `result` for rejected orders. */
export const orderErrors = { tooManyOrders: -1, unknownPartner: -2, failed: -3 };

const maxPendingOrdersPerDay = 10;
/**
 * The time that the laboratory needs to assign a booking number (endorsement id) after confirming an "hpexpress" order.
 * "diagnostics" orders have this number from the start.
 */
const endorsementDelayMs = 15_000;

/**
 * The fields that the app can set in a new order, besides `partnercode`. The sandbox ignores all other fields of the
 * request, because the back end sets them, such as the price and the status.
 */
const fieldsFromApp: string[] = [
  'firstname',
  'middlename',
  'lastname',
  'mobilenumber',
  'address',
  'googlemaplink',
  'locationid',
  'locationconfirmed',
  'fulfillmentmode',
  'orderData',
  'prescriptions',
  'files',
  'ids',
  'coupons',
  'opt_in',
  'referrer',
  'remarks',
  'selectedBranch',
  'branchName',
  'timeOfAppointment',
  'timeslotid',
  'timeslotdesc',
];

const partnerTypes: Record<OrderType, string> = {
  medicine: 'medicine',
  diagnostics: 'diagnostics',
  homeservicelabs: 'diagnostics',
  hpexpress: 'hpexpress',
};

const feedbackTypes = {
  medicine: 'medicine',
  diagnostics: 'variro',
  homeservicelabs: 'homeservice',
  hpexpress: 'variro',
} as const;

export function orderServiceFeature(sandbox: Sandbox) {
  const orderStore = sandbox.getFeature(orderStoreFeature);
  const { sessions } = sandbox.getFeature(accountFeature);
  const { requireRecord } = sandbox.getFeature(recordFeature);
  const partnerList = sandbox.getFeature(partnerFeature);
  const paymentGateway = sandbox.getFeature(paymentGatewayFeature);
  const coupons = sandbox.getFeature(programmeCouponFeature);
  const addresses = sandbox.getFeature(addressBookFeature);
  const { isOwnFile, saveOrderInFiles } = sandbox.getFeature(orderDocumentFeature);
  const surveyService = sandbox.getFeature(surveyFeature);
  const { sendStatus } = sandbox.getFeature(partnerChatFeature);
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const getCurrentTime = () => sandbox.clock.now();
  const confirmationTimes = new Map<Order, number>();
  const bills = new Map<Order, Transaction>();

  function updatePrices(order: Order): void {
    const { ordertype, status } = order;
    if (ordertype === 'diagnostics') return;
    if (ordertype === 'medicine') {
      // Cancelled orders (with a negative status) keep their prices.
      if (status > 0 && !isBeingPriced(order)) Object.assign(order, calculateMedicinePrices(order));
      return;
    }
    const patients = order.orderData ?? [];
    const isCheckedByLab = status > orderStatus.pending;
    if (isCheckedByLab) findMissingTestCodes(patients);
    correctTestPrices(patients);
    const isAtHome = ordertype === 'homeservicelabs';
    const { total, ...otherPrices } = calculateLabPrices(patients, { isAtHome, isCheckedByLab });
    Object.assign(order, otherPrices, { amount: total });
  }

  function createBill(order: Order): void {
    const { orderid, accountid, orderrefno, ordertype, amount = 0 } = order;
    order.paymenttype = ordertype === 'medicine' ? 'paymentlink' : 'gcash';
    const transaction = paymentGateway.createBill({
      id: orderid,
      type: ordertype === 'medicine' ? 'pharmacycheckout' : 'homeservicelabs',
      accountid,
      title: `Order ${orderrefno}`,
      subtotal: amount,
      returnQuery: { type: ordertype === 'hpexpress' ? 'hpexpress' : 'order', orderid },
      onPaid: () => {
        order.paymentstatus = 'paid';
        if (order.status === orderStatus.awaitingPayment) changeStatus(order, orderStatus.confirmed);
      },
      isCancelled: () => order.status < 0,
    });
    bills.set(order, transaction);
  }

  function createSurvey(order: Order, time: number): void {
    const { accountid, orderid, orderrefno, ordertype, partnercode, token, daterequested: orderdate } = order;
    const subject = { feedbacktype: feedbackTypes[ordertype], orderid, partnercode, orderdate, token };
    order.surveyinfo ??= surveyService.createSurvey({
      accountid,
      title: `Order ${orderrefno}`,
      subject,
      createdAt: time,
    });
  }

  /**
   * Changes the status of an order, and everything that depends on it: prices, payment, survey and chat. `pastTime`
   * is only set for sample orders, whose status has changed in the past.
   */
  function changeStatus(order: Order, newStatus: number, pastTime?: number): void {
    const time = pastTime ?? getCurrentTime();
    const wasAwaitingPayment = order.status === orderStatus.awaitingPayment;
    const isPaidNow = newStatus === orderStatus.done || (wasAwaitingPayment && newStatus === orderStatus.confirmed);
    order.status = newStatus;
    if (order.ordertype === 'medicine' && newStatus > orderStatus.pending) matchProducts(order);
    // A paid order keeps its prices.
    if (order.paymentstatus !== 'paid') updatePrices(order);
    if (isPaidNow) {
      order.paymentstatus = 'paid';
      const bill = bills.get(order);
      if (bill?.status === 'pending') bill.markPaid(time);
    }
    if (newStatus === orderStatus.awaitingPayment && order.paymentstatus !== 'paid') createBill(order);
    if (newStatus === orderStatus.done) createSurvey(order, time);
    if (newStatus === orderStatus.confirmed) confirmationTimes.set(order, time);
    if (newStatus === orderStatus.technologistOnTheWay)
      order.staff = { title: 'RMT', firstname: 'Joanna', lastname: 'Mercado' };
    sendStatus(order, pastTime);
  }

  function addOrder(
    ordertype: OrderType,
    details: OrderRecord & Caller & { partnercode: string },
    time = getCurrentTime(),
  ): Order {
    const paymentFields = ordertype === 'medicine' ? { paymenttype: 'cod', ...unknownMedicinePrices } : {};
    const order = orderStore.add({
      ...paymentFields,
      paymentstatus: 'unpaid',
      ...details,
      ordertype,
      daterequested: toISO(time),
    });
    if (ordertype === 'diagnostics') order.loaId = `LOA${order.orderrefno}`;
    updatePrices(order);
    return order;
  }

  function hasTooManyPendingOrders(accountid: string): boolean {
    const isFromLastDay = (order: Order) => getCurrentTime() - Date.parse(order.daterequested) < dayMs;
    const pendingOrders = orderStore
      .getOrders(accountid)
      .filter((order) => order.status === orderStatus.pending && isFromLastDay(order));
    return pendingOrders.length >= maxPendingOrdersPerDay;
  }

  function isValidOrder(accountid: string, details: OrderRecord, couponIDs: string[]): boolean {
    const attachedFiles = getAttachedFiles(details);
    const hasContent = attachedFiles.length > 0 || Boolean(details.orderData?.length);
    if (!hasContent) return false;
    const usedFiles = [...attachedFiles, ...getDiscountIDPictures(details)];
    if (!usedFiles.every((uploadid) => isOwnFile(accountid, uploadid))) return false;
    if (details.locationid && !addresses.findAddress(accountid, details.locationid)) return false;
    return coupons.areAvailable(accountid, couponIDs);
  }

  /** Adds a new order from the body of a request. Returns the body of the response. */
  function placeOrder(orderType: OrderType, caller: Caller, body: Record<string, unknown>) {
    const { accountid } = caller;
    const partner = partnerList.findPartner(body.partnercode);
    if (partner?.partnertype !== partnerTypes[orderType]) return { result: orderErrors.unknownPartner };
    if (hasTooManyPendingOrders(accountid)) return { result: orderErrors.tooManyOrders };

    const allowedFields = Object.entries(body).filter(([name]) => fieldsFromApp.includes(name));
    const details: OrderRecord = Object.fromEntries(allowedFields);
    const couponIDs = (details.coupons ?? []).map(({ couponid = '' }) => couponid);
    const { partnercode } = partner;
    if (!isValidOrder(accountid, details, couponIDs) || partnerList.isBlockedToday(partnercode))
      return { result: orderErrors.failed };

    coupons.markUsed(couponIDs);
    const order = addOrder(orderType, { ...details, ...caller, partnercode });
    saveOrderInFiles(order, getAttachedFiles(details));
    const { orderid, daterequested, status } = order;
    return { result: 1, orderid, daterequested, status };
  }

  /** Adds the fields that depend on the sandbox's port and clock, such as the payment link. */
  function serializeOrder(order: Order): Order {
    const { ordertype, orderid, orderrefno, status } = order;
    const paymentlink = bills.has(order) ? paymentGateway.getPaymentURL(orderid) : undefined;
    const msSinceConfirmation = getCurrentTime() - (confirmationTimes.get(order) ?? getCurrentTime());
    const hasEndorsementID =
      ordertype === 'diagnostics' || (ordertype === 'hpexpress' && msSinceConfirmation >= endorsementDelayMs);
    const isBeingDelivered = ordertype === 'medicine' && status === orderStatus.delivering;
    const [lastMessage] = chatStore.getMessages('order', orderid);
    return {
      ...(lastMessage && { lastOrderMessage: lastMessage, lastMessageDate: lastMessage.date }),
      ...(paymentlink && { paymentlink, paymentoptions: { gcash: { paymentlink } } }),
      ...(hasEndorsementID && { hpEndorsementId: getEndorsementID(order) }),
      ...(isBeingDelivered && { deliverylink: `${sandbox.getOrigin('site')}/tracking/${orderrefno}` }),
      ...order,
    };
  }

  const getAccountCaller = (context: Context): Caller => ({ accountid: sessions.requireAccount(context).id });
  const getRecordCaller = (context: Context): Caller => {
    const { token, claimedBy } = requireRecord(context);
    const [accountid = ''] = claimedBy;
    return { accountid, token };
  };
  const getCaller = (context: Context) => {
    const hasRecordCredential = context.req.header('authorization')?.startsWith('Token ');
    return hasRecordCredential ? getRecordCaller(context) : getAccountCaller(context);
  };

  /** With the credential of a patient record, the app can only read orders that were placed for this record. */
  function findOrderOfCaller({ accountid, token }: Caller, orderid: unknown): Order | undefined {
    const order = orderStore.find(orderid);
    const hasAccess = token ? order?.token === token : order?.accountid === accountid;
    return hasAccess ? order : undefined;
  }

  return {
    orderStore,
    addOrder,
    placeOrder,
    changeStatus,
    serializeOrder,
    findOrderOfCaller,
    getAccountCaller,
    getRecordCaller,
    getCaller,
  };
}

/**
 * Returns the upload ids of all photos of discount IDs, which are identity cards of seniors and persons with
 * disabilities. The app sends each card either as one upload id, or as an object with a list of photos.
 */
const getDiscountIDPictures = ({ ids = [] }: OrderRecord): string[] =>
  ids.flatMap((discountID) =>
    typeof discountID === 'string' ? discountID : (discountID.ids ?? []).map(({ uploadid }) => uploadid),
  );
