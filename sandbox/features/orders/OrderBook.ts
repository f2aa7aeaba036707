import type { OrderRecord } from '@/modules/orders/schemas';

import { SeededRandom } from '../../random.ts';

export type Kind = 'medicine' | 'diagnostics' | 'homeservicelabs' | 'hpexpress';

export type Order = OrderRecord & {
  orderid: string;
  ordertype: Kind;
  partnercode: string;
  accountid: string;
  status: number;
  daterequested: string;
};

export type Entry = NonNullable<Order['orderData']>[number];

export const status = {
  pending: 1,
  processing: 2,
  toFollowUp: 3,
  confirmed: 4,
  delivering: 5,
  done: 6,
  awaitingPayment: 8,
  technologistOnRoad: 10,
  assigned: 11,
};

/** The states that an order of each kind goes through when all goes well, and the ends that it can come to. */
export const states: Record<Kind, { road: number[]; aside: number[]; cancelled: number }> = {
  medicine: { road: [1, 11, 2, 8, 4, 5, 6], aside: [3, 7, -1, -2, -3, -4, -5, -6, -7, -10, -12, -99], cancelled: -6 },
  diagnostics: { road: [1, 4, 6], aside: [2, 3, -1, -2, -6, -10, -99], cancelled: -6 },
  homeservicelabs: { road: [1, 8, 4, 10, 9, 6], aside: [-1, -2, -8, -9, -10, -11], cancelled: -2 },
  hpexpress: { road: [1, 8, 4, 6], aside: [-1, -2, -3, -4, -5, -7, -10, -11, -12, -99], cancelled: -2 },
};

const { road } = states.medicine;
const beforeBill = [...road.slice(0, road.indexOf(status.awaitingPayment)), status.toFollowUp];

/** An order of medicines may be processed twice: for its bill, and once that is paid. */
export const isBeingPrepared = ({ ordertype, status: now, paymentstatus }: Order) =>
  ordertype === 'medicine' && [status.assigned, status.processing].includes(now) && paymentstatus === 'paid';

/** The pharmacist still works out what an order of medicines costs. */
export const isBeingPriced = (order: Order) =>
  order.ordertype === 'medicine' && beforeBill.includes(order.status) && !isBeingPrepared(order);

export const isOpen = (order: Order) => order.status > 0 && order.status !== status.done;

/** Every order of every account. */
class OrderBook {
  private readonly orders: Order[] = [];
  private readonly random = new SeededRandom('orders');

  add(details: OrderRecord & Pick<Order, 'ordertype' | 'partnercode' | 'accountid' | 'daterequested'>): Order {
    const orderid = this.random.id(24);
    const orderrefno = String(this.random.between(10_000_000, 99_999_999));
    const order = { id: orderid, orderid, orderrefno, version: 2, status: status.pending, ...details };
    this.orders.push(order);
    return order;
  }

  find(orderid: unknown): Order | undefined {
    return this.orders.find((order) => order.orderid === orderid);
  }

  /** Newest first. */
  of(accountid: string): Order[] {
    return this.orders
      .filter((order) => order.accountid === accountid)
      .reverse()
      .sort((one, other) => other.daterequested.localeCompare(one.daterequested));
  }
}

export const orderBook = () => new OrderBook();
