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

/** The order's `firstname` can also contain the start of the last name, such as "Ana de la". */
export const getPatientFirstName = (order?: OrderRecord) => getDistinctPatientName([], { firstname: order?.firstname });

/** Returns the first name of the patient in the chat's order, or an empty text. */
export function usePatientFirstName(): string {
  const orderid = useContext(OrderIDContext);
  const { token } = useContext(TokenContext);
  return useAppSelector((state) => getPatientFirstName(selectOrder(state, { token, orderid })));
}
