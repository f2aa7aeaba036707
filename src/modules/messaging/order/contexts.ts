import { createContext, useContext } from 'react';

import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { appendTokenAndParam } from '@/modules/orders/deliverySlice';

import { TokenContext } from '../kit/contexts';

export const OrderIDContext = createContext('');

/** Until its record is known, an order is fetched and stored as the account's. */
export const storedOrder = ({ Delivery: { orderData } }: RootState, token?: string, orderid?: string) =>
  orderData[appendTokenAndParam(token, orderid)] ?? orderData[appendTokenAndParam('', orderid)];

/** Of whom this chat's order is for; empty where the order doesn't say. */
export function useFirstName(): string {
  const orderid = useContext(OrderIDContext);
  const { token } = useContext(TokenContext);
  return useAppSelector((state) => storedOrder(state, token, orderid)?.firstname ?? '');
}
