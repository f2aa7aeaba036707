import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

import type { OrderRecord } from './replies';

export type DeliveryState = {
  allOrders: { data?: OrderRecord[]; lastUpdated?: string };
  orderData: Record<string, unknown>;
};

const initialState: DeliveryState = {
  allOrders: {},
  orderData: {},
};

export const Delivery = {
  updateOrdersAll: ({ data }: { data: OrderRecord[] }) =>
    ({ type: 'delivery/UPDATE_ORDERS_ALL', data, lastUpdated: new Date().toISOString() }) as const,
};

export const deliveryReducer = reducerOf<DeliveryState, ActionsOf<typeof Delivery>>(initialState, {
  'delivery/UPDATE_ORDERS_ALL': (state, { data, lastUpdated }) => ({ ...state, allOrders: { data, lastUpdated } }),
});
