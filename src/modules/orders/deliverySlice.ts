import { reducerOf } from '@/core/store/reducerOf';

export type DeliveryState = {
  allOrders: { data?: unknown[]; lastUpdated?: string };
  orderData: Record<string, unknown>;
};

const initialState: DeliveryState = {
  allOrders: {},
  orderData: {},
};

export const Delivery = {};

export const deliveryReducer = reducerOf<DeliveryState, never>(initialState, {});
