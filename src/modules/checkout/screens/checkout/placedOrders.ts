import { getUniqueContents } from '@/core/lists';
import { isOutage } from '@/core/requests/RequestFailure';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import type { OrderChoices } from '@/modules/orders/basket/actions';
import { appendTokenAndParam } from '@/modules/orders/deliverySlice';
import type { OrderRecord } from '@/modules/orders/schemas';
import { getAccountOrders, getOrderData } from '@/modules/orders/service';

import { getContactPerson } from './payload';

const maxFetchedOrders = 10;

/** A photo of a prescription has no token, because its patient is unknown. */
export function getPatientTokens(prescriptions: { token?: string }[]): string[] {
  const recordTokens = prescriptions.map(({ token }) => token).filter((token) => token != null);
  return getUniqueContents(recordTokens);
}

/** Returns the account's medicine orders, newest first. */
function getMedicineOrders({ Delivery }: RootState): OrderRecord[] {
  const accountOrders = Delivery.allOrders.data ?? [];
  return accountOrders
    .filter(({ ordertype }) => ordertype === 'medicine')
    .sort((a, b) => (b.daterequested ?? '').localeCompare(a.daterequested ?? ''));
}

/** Returns undefined if the order's patients are unknown, because its prescriptions aren't loaded. */
function getTokensOfOrder(order: OrderRecord, { Delivery }: RootState): string[] | undefined {
  if (order.token) return [order.token];
  const orderKey = appendTokenAndParam(undefined, order.orderid);
  const fetchedOrder = Delivery.orderData[orderKey];
  if (!order.prescriptions && !fetchedOrder) return undefined;
  return getPatientTokens(order.prescriptions ?? fetchedOrder?.prescriptions ?? []);
}

async function fetchAndStoreOrder({ orderid = '' }: OrderRecord): Promise<void> {
  // Without a patient record, `getOrderData` fetches the order for the account.
  const noPatientRecord = undefined;
  try {
    await getOrderData(noPatientRecord, orderid);
  } catch (error) {
    // The caller retries after an outage. After any other error, do without this order.
    if (isOutage(error)) throw error;
  }
}

/** Some orders in the list lack their patients, so the newest of these orders are fetched individually. */
export async function fetchPlacedOrders(): Promise<void> {
  await getAccountOrders();
  const state = store.getState();
  const ordersWithUnknownPatients = getMedicineOrders(state).filter((order) => !getTokensOfOrder(order, state));
  const newestOrders = ordersWithUnknownPatients.slice(0, maxFetchedOrders);
  await Promise.all(newestOrders.map(fetchAndStoreOrder));
}

function getIDCards({ ids = [] }: OrderRecord): OrderChoices['ids'] {
  return ids.flatMap((idSet) => {
    // Leave out the ID cards of older orders, because these orders only contain the pictures.
    if (typeof idSet !== 'object' || !idSet.setid) return [];
    return { idsetid: idSet.setid, name: idSet.setname };
  });
}

/** Returns the patients and ID cards of the account's medicine orders. Leaves out orders with unknown patients. */
export const selectPlacedOrderChoices = (state: RootState): OrderChoices[] =>
  getMedicineOrders(state).flatMap((order) => {
    const tokens = getTokensOfOrder(order, state);
    return tokens ? { tokens, contactperson: getContactPerson(order), ids: getIDCards(order) } : [];
  });
