import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import type { OrderRecord } from './replies';

export type DeliveryState = {
  allOrders: { data?: OrderRecord[]; lastUpdated?: string };
  /** Single orders, each under the key that `appendTokenAndParam` makes. */
  orderData: Record<string, OrderRecord & { lastUpdated: string }>;
};

const initialState: DeliveryState = {
  allOrders: {},
  orderData: {},
};

/** An order of the account itself has no token. */
export const appendTokenAndParam = (token: string | null | undefined, orderid: string | undefined): string =>
  `${token ?? ''}__${orderid ?? ''}`;

export const Delivery = {
  updateOrdersAll: ({ data }: { data: OrderRecord[] }) =>
    ({ type: 'delivery/UPDATE_ORDERS_ALL', data, lastUpdated: new Date().toISOString() }) as const,
  updateOrdersData: ({ token, orderid, data }: { token?: string | null; orderid: string; data: OrderRecord }) =>
    ({ type: 'delivery/UPDATE_ORDERS_DATA', token, orderid, data, lastUpdated: new Date().toISOString() }) as const,
};

export const deliveryReducer = reducerOf<DeliveryState, ActionsOf<typeof Delivery>>(initialState, {
  'delivery/UPDATE_ORDERS_ALL': (state, { data, lastUpdated }) => ({ ...state, allOrders: { data, lastUpdated } }),
  'delivery/UPDATE_ORDERS_DATA': (state, { token, orderid, data, lastUpdated }) => ({
    ...state,
    orderData: { ...state.orderData, [appendTokenAndParam(token, orderid)]: { ...data, lastUpdated } },
  }),
});
