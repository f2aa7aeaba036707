import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import { statusCodes } from './constants';
import type { OrderFees, OrderRecord } from './replies';

export type DeliveryState = {
  allOrders: { data?: OrderRecord[]; lastUpdated?: string };
  /** Single orders, each under the key that `appendTokenAndParam` makes. */
  orderData: Record<string, OrderRecord & { lastUpdated: string }>;
  /** The last prices of each order, with the content that they were for. */
  lastFees: Record<string, { booking: string; fees: OrderFees } | undefined>;
};

const initialState: DeliveryState = {
  allOrders: {},
  orderData: {},
  lastFees: {},
};

/** An order of the account itself has no token. */
export const appendTokenAndParam = (token: string | null | undefined, orderid: string | undefined): string =>
  `${token ?? ''}__${orderid ?? ''}`;

export const Delivery = {
  updateOrdersAll: ({ data }: { data: OrderRecord[] }) =>
    ({ type: 'delivery/UPDATE_ORDERS_ALL', data, lastUpdated: new Date().toISOString() }) as const,
  updateOrdersData: ({ token, orderid, data }: { token?: string | null; orderid: string; data: OrderRecord }) =>
    ({ type: 'delivery/UPDATE_ORDERS_DATA', token, orderid, data, lastUpdated: new Date().toISOString() }) as const,
  keepFees: (orderid: string, booking: string, fees: OrderFees) =>
    ({ type: 'delivery/KEEP_FEES', orderid, booking, fees }) as const,
  /** The back end has taken a cancellation. What it makes of the order comes with the next fetch. */
  cancelOrder: (orderid: string, cancelreason?: string) =>
    ({ type: 'delivery/CANCEL_ORDER', orderid, cancelreason }) as const,
};

export const deliveryReducer = reducerOf<DeliveryState, ActionsOf<typeof Delivery>>(initialState, {
  'delivery/UPDATE_ORDERS_ALL': (state, { data, lastUpdated }) => ({ ...state, allOrders: { data, lastUpdated } }),
  'delivery/UPDATE_ORDERS_DATA': (state, { token, orderid, data, lastUpdated }) => ({
    ...state,
    orderData: { ...state.orderData, [appendTokenAndParam(token, orderid)]: { ...data, lastUpdated } },
  }),
  'delivery/KEEP_FEES': (state, { orderid, booking, fees }) => ({
    ...state,
    lastFees: { ...state.lastFees, [orderid]: { booking, fees } },
  }),
  'delivery/CANCEL_ORDER': ({ allOrders, orderData, ...state }, { orderid, cancelreason }) => {
    // Orders of every kind have this status.
    const cancelled = { status: statusCodes.CONTACT_CANECLLATION, cancelreason };
    const follow = <Order extends OrderRecord>(order: Order) =>
      order.orderid === orderid ? { ...order, ...cancelled } : order;
    return {
      ...state,
      allOrders: { ...allOrders, data: allOrders.data?.map(follow) },
      orderData: Object.fromEntries(Object.entries(orderData).map(([channel, order]) => [channel, follow(order)])),
    };
  },
});
