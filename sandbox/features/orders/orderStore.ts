import type { OrderRecord } from '@/modules/orders/schemas';

import { SeededRandom } from '../../random.ts';

export type OrderType = 'medicine' | 'diagnostics' | 'homeservicelabs' | 'hpexpress';

export type Order = OrderRecord & {
  orderid: string;
  ordertype: OrderType;
  partnercode: string;
  accountid: string;
  status: number;
  daterequested: string;
};

/** An item in the `orderData` of a medicine order. */
export type OrderItem = NonNullable<Order['orderData']>[number];
/** A patient in a laboratory order. The order has a list of patients, and each patient has a list of tests. */
export type TestedPatient = OrderItem;
/** A test in the list of a patient in a laboratory order. Both lists are called `orderData`. */
export type OrderedTest = OrderItem;

export const orderStatus = {
  pending: 1,
  processing: 2,
  needsFollowUp: 3,
  confirmed: 4,
  delivering: 5,
  done: 6,
  toBeDeliveredAgain: 7,
  awaitingPayment: 8,
  awaitingResults: 9,
  technologistOnTheWay: 10,
  pharmacistAssigned: 11,
};

type StatusesOfOrderType = {
  /** The usual statuses of a successful order, from first to last. `/next` moves an order through them. */
  successful: number[];
  /**
   * All other possible statuses, which `statusNames.ts` explains. Negative statuses mean that the order was cancelled
   * or has failed. Positive statuses need an entry in `nextStatusAfterUnusualStatus`.
   */
  other: number[];
  /** The status after the patient cancels. */
  cancelled: number;
};

export const statusesByOrderType: Record<OrderType, StatusesOfOrderType> = {
  medicine: {
    successful: [1, 11, 2, 8, 4, 5, 6],
    other: [3, 7, -1, -2, -3, -4, -5, -6, -7, -10, -12, -99],
    cancelled: -6,
  },
  diagnostics: { successful: [1, 4, 6], other: [2, 3, -1, -2, -6, -10, -99], cancelled: -6 },
  homeservicelabs: { successful: [1, 8, 4, 10, 9, 6], other: [-1, -2, -8, -9, -10, -11], cancelled: -2 },
  hpexpress: { successful: [1, 8, 4, 6], other: [-1, -2, -3, -4, -5, -7, -10, -11, -12, -99], cancelled: -2 },
};

/**
 * The statuses while the pharmacist calculates the price. After the payment, some of these statuses mean "packing": see
 * `isBeingPacked`.
 */
const statusesWhilePricing = [
  orderStatus.pending,
  orderStatus.pharmacistAssigned,
  orderStatus.processing,
  orderStatus.needsFollowUp,
];

/**
 * Whether the pharmacy is packing a medicine order. Before the payment, the statuses `pharmacistAssigned` and
 * `processing` mean that the pharmacist still calculates the price.
 */
export const isBeingPacked = ({ ordertype, status, paymentstatus }: Order) =>
  ordertype === 'medicine' &&
  [orderStatus.pharmacistAssigned, orderStatus.processing].includes(status) &&
  paymentstatus === 'paid';

/** Whether the pharmacist still calculates the price of a medicine order. */
export const isBeingPriced = (order: Order) =>
  order.ordertype === 'medicine' &&
  statusesWhilePricing.includes(order.status) &&
  // After the payment, some of these statuses mean that the pharmacy is packing the order.
  !isBeingPacked(order);

/** Negative statuses are for orders that were cancelled or have failed. */
export const isOpen = (order: Order) => order.status > 0 && order.status !== orderStatus.done;

class OrderStore {
  private readonly orders: Order[] = [];
  private readonly random = new SeededRandom('orders');

  add(details: OrderRecord & Pick<Order, 'ordertype' | 'partnercode' | 'accountid' | 'daterequested'>): Order {
    const orderid = this.random.createId(24);
    const orderrefno = String(this.random.between(10_000_000, 99_999_999));
    const order = { id: orderid, orderid, orderrefno, version: 2, status: orderStatus.pending, ...details };
    this.orders.push(order);
    return order;
  }

  find(orderid: unknown): Order | undefined {
    return this.orders.find((order) => order.orderid === orderid);
  }

  /** Returns the orders of an account, newest first. */
  getOrders(accountid: string): Order[] {
    const ordersOfAccount = this.orders.filter((order) => order.accountid === accountid);
    // If several orders have the same date, the order that was added last comes first.
    const lastAddedFirst = ordersOfAccount.reverse();
    return lastAddedFirst.sort((a, b) => b.daterequested.localeCompare(a.daterequested));
  }
}

export const orderStoreFeature = () => new OrderStore();
