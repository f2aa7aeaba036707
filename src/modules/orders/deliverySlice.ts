import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import { statusCodes } from './constants';
import type { OrderFees, OrderRecord } from './schemas';

export type DeliveryState = {
  allOrders: { data?: OrderRecord[]; lastUpdated?: string };
  /** The orders that were fetched individually. `appendTokenAndParam` creates the keys. */
  orderData: Record<string, OrderRecord & { lastUpdated: string }>;
  /** The fees that were last calculated for each order, by order id. */
  lastFees: Record<string, CalculatedFees | undefined>;
};

type CalculatedFees = {
  /** The order's fields on which the fees depend, as JSON. If these fields have changed, the fees are outdated. */
  booking: string;
  fees: OrderFees;
};

const initialState: DeliveryState = {
  allOrders: {},
  orderData: {},
  lastFees: {},
};

/** Returns the key of an order in `orderData`. `token` is missing for orders without a patient record. */
export const appendTokenAndParam = (token: string | null | undefined, orderid: string | undefined): string =>
  `${token ?? ''}__${orderid ?? ''}`;

export const Delivery = {
  updateOrdersAll: ({ data }: { data: OrderRecord[] }) =>
    ({ type: 'delivery/UPDATE_ORDERS_ALL', data, lastUpdated: new Date().toISOString() }) as const,
  updateOrdersData: ({ token, orderid, data }: { token?: string | null; orderid: string; data: OrderRecord }) =>
    ({ type: 'delivery/UPDATE_ORDERS_DATA', token, orderid, data, lastUpdated: new Date().toISOString() }) as const,
  /** The fees are outdated if the order's fields no longer equal `orderFieldsJSON`. */
  saveFees: (orderid: string, orderFieldsJSON: string, fees: OrderFees) =>
    ({ type: 'delivery/SAVE_FEES', orderid, orderFieldsJSON, fees }) as const,
  /** Call this after the back end has accepted a cancellation. */
  cancelOrder: (orderid: string, cancelreason?: string) =>
    ({ type: 'delivery/CANCEL_ORDER', orderid, cancelreason }) as const,
};

export const deliveryReducer = createReducer<DeliveryState, ActionsOf<typeof Delivery>>(initialState, {
  'delivery/UPDATE_ORDERS_ALL': (state, { data, lastUpdated }) => ({ ...state, allOrders: { data, lastUpdated } }),
  'delivery/UPDATE_ORDERS_DATA': (state, { token, orderid, data, lastUpdated }) => ({
    ...state,
    orderData: { ...state.orderData, [appendTokenAndParam(token, orderid)]: { ...data, lastUpdated } },
  }),
  'delivery/SAVE_FEES': (state, { orderid, orderFieldsJSON, fees }) => ({
    ...state,
    lastFees: { ...state.lastFees, [orderid]: { booking: orderFieldsJSON, fees } },
  }),
  'delivery/CANCEL_ORDER': (state, { orderid, cancelreason }) => {
    // This status means "cancelled" for all types of orders.
    const cancelledFields = { status: statusCodes.CONTACT_CANECLLATION, cancelreason };
    const cancelIfMatching = <Order extends OrderRecord>(order: Order) =>
      order.orderid === orderid ? { ...order, ...cancelledFields } : order;
    const orderEntries = Object.entries(state.orderData).map(([key, order]) => [key, cancelIfMatching(order)]);
    return {
      ...state,
      allOrders: { ...state.allOrders, data: state.allOrders.data?.map(cancelIfMatching) },
      orderData: Object.fromEntries(orderEntries),
    };
  },
});
