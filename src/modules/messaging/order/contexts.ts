import { createContext, useContext } from 'react';

import type { RootState } from '@/core/store/rootReducer';
import { useAppSelector } from '@/core/store/useAppSelector';
import { appendTokenAndParam } from '@/modules/orders/deliverySlice';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getDistinctPatientName } from '@/modules/queueTokens/people/patientNames';

import { TokenContext } from '../kit/contexts';

export const OrderIDContext = createContext('');

type OrderKeys = { token?: string; orderid?: string };

/** Selects a stored order. An order that was fetched before its patient record was known is stored without a token. */
export function selectOrder({ Delivery: { orderData } }: RootState, { token, orderid }: OrderKeys) {
  const keyWithToken = appendTokenAndParam(token, orderid);
  const keyWithoutToken = appendTokenAndParam('', orderid);
  return orderData[keyWithToken] ?? orderData[keyWithoutToken];
}

/** Returns only "Ana" if the order's `firstname` is "Ana de la", which includes the start of the last name. */
export const getPatientFirstName = (order?: OrderRecord) => getDistinctPatientName([], { firstname: order?.firstname });

/** In the chat about an order, returns the first name of the patient for whom the order was placed. */
export function usePatientFirstName(): string {
  const orderid = useContext(OrderIDContext);
  const { token } = useContext(TokenContext);
  return useAppSelector((state) => getPatientFirstName(selectOrder(state, { token, orderid })));
}
