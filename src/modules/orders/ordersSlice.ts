import { reducerOf } from '@/core/store/reducerOf';

import type { OrderRecord } from './replies';

/** The orders as the pharmacy's list of transactions last fetched them. */
export type OrdersState = { orders: OrderRecord[] };

export const setOrders = (payload: OrderRecord[]) => ({ type: 'Pharmacy/SET_ORDERS', payload }) as const;

export const ordersReducer = reducerOf<OrdersState, ReturnType<typeof setOrders>>(
  { orders: [] },
  { 'Pharmacy/SET_ORDERS': (state, { payload }) => ({ ...state, orders: payload }) },
);
