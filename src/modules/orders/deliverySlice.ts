import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import { statusCodes } from './constants';
import type { OrderFees, OrderRecord } from './schemas';

export type DeliveryState = {
  allOrders: { data?: OrderRecord[]; lastUpdated?: string };
  /** Single orders, by `appendTokenAndParam`. */
  orderData: Record<string, OrderRecord & { lastUpdated: string }>;
  /** The last calculated fees by order id. `booking` is the content for which they were calculated. */
  lastFees: Record<string, { booking: string; fees: OrderFees } | undefined>;
};

const initialState: DeliveryState = {
  allOrders: {},
  orderData: {},
  lastFees: {},
};

/** Orders of the account itself have no token. */
export const appendTokenAndParam = (token: string | null | undefined, orderid: string | undefined): string =>
  `${token ?? ''}__${orderid ?? ''}`;

export const Delivery = {
  updateOrdersAll: ({ data }: { data: OrderRecord[] }) =>
    ({ type: 'delivery/UPDATE_ORDERS_ALL', data, lastUpdated: new Date().toISOString() }) as const,
  updateOrdersData: ({ token, orderid, data }: { token?: string | null; orderid: string; data: OrderRecord }) =>
    ({ type: 'delivery/UPDATE_ORDERS_DATA', token, orderid, data, lastUpdated: new Date().toISOString() }) as const,
  saveFees: (orderid: string, booking: string, fees: OrderFees) =>
    ({ type: 'delivery/SAVE_FEES', orderid, booking, fees }) as const,
  /** Call this after the back end has accepted a cancellation. The next fetched order has the exact status. */
  cancelOrder: (orderid: string, cancelreason?: string) =>
    ({ type: 'delivery/CANCEL_ORDER', orderid, cancelreason }) as const,
};

export const deliveryReducer = createReducer<DeliveryState, ActionsOf<typeof Delivery>>(initialState, {
  'delivery/UPDATE_ORDERS_ALL': (state, { data, lastUpdated }) => ({ ...state, allOrders: { data, lastUpdated } }),
  'delivery/UPDATE_ORDERS_DATA': (state, { token, orderid, data, lastUpdated }) => ({
    ...state,
    orderData: { ...state.orderData, [appendTokenAndParam(token, orderid)]: { ...data, lastUpdated } },
  }),
  'delivery/SAVE_FEES': (state, { orderid, booking, fees }) => ({
    ...state,
    lastFees: { ...state.lastFees, [orderid]: { booking, fees } },
  }),
  'delivery/CANCEL_ORDER': ({ allOrders, orderData, ...state }, { orderid, cancelreason }) => {
    // This status exists for all types of orders.
    const cancelledFields = { status: statusCodes.CONTACT_CANECLLATION, cancelreason };
    const cancelIfMatching = <Order extends OrderRecord>(order: Order) =>
      order.orderid === orderid ? { ...order, ...cancelledFields } : order;
    const orderEntries = Object.entries(orderData).map(([key, order]) => [key, cancelIfMatching(order)]);
    return {
      ...state,
      allOrders: { ...allOrders, data: allOrders.data?.map(cancelIfMatching) },
      orderData: Object.fromEntries(orderEntries),
    };
  },
});
