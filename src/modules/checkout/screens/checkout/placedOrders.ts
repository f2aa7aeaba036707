import { getUniqueContents } from '@/core/lists';
import { isOutage } from '@/core/requests/RequestFailure';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import type { OrderChoices } from '@/modules/orders/basket/actions';
import { appendTokenAndParam } from '@/modules/orders/deliverySlice';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getAccountOrders, getOrderData } from '@/modules/orders/service';

import { getContactPerson } from './payload';

const mostRead = 10;

/** A photographed prescription names nobody: like what needs none, it counts as for whoever gets it. */
export const getPatientTokens = (prescriptions: { token?: string }[]) =>
  getUniqueContents(prescriptions.flatMap(({ token }) => token ?? []));

const newestFirst = ({ Delivery }: RootState) =>
  (Delivery.allOrders.data ?? [])
    .filter(({ ordertype }) => ordertype === 'medicine')
    .sort((one, other) => (other.daterequested ?? '').localeCompare(one.daterequested ?? ''));

/** For whom an order was. The list may leave that to the order's own record: until it is read, nobody knows. */
function patientsIn({ token, prescriptions, orderid }: OrderRecord, { Delivery }: RootState) {
  const own = Delivery.orderData[appendTokenAndParam(undefined, orderid)];
  if (token) return [token];
  return prescriptions || own ? getPatientTokens(prescriptions ?? own?.prescriptions ?? []) : undefined;
}

/** Reads the account's orders into the store, and for whom the last ones were. */
export async function fetchPlacedOrders(): Promise<void> {
  await getAccountOrders();
  const state = store.getState();
  const unclear = newestFirst(state).filter((order) => !patientsIn(order, state));
  const read = ({ orderid = '' }: OrderRecord) =>
    getOrderData(undefined, orderid).catch((failure) => isOutage(failure) && Promise.reject(failure));
  await Promise.all(unclear.slice(0, mostRead).map(read));
}

/** The account's orders of medicines as a phone remembers its own, the newest first. */
export const selectPlacedOrderChoices = (state: RootState): OrderChoices[] =>
  newestFirst(state).flatMap((order) => {
    const tokens = patientsIn(order, state);
    const ids = (order.ids ?? []).flatMap((set) =>
      typeof set === 'object' && set.setid ? { idsetid: set.setid, name: set.setname } : [],
    );
    return tokens ? { tokens, contactperson: getContactPerson(order), ids } : [];
  });
