import { reducerOf } from '@/core/store/reducerOf';

export type OrdersState = {
  orders: unknown[];
};

const initialState: OrdersState = {
  orders: [],
};

export const ordersReducer = reducerOf<OrdersState, never>(initialState, {});
