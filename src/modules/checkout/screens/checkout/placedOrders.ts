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

/**
 * Returns the tokens of the patient records to which the prescriptions belong. A photo of a prescription has no token,
 * because the app does not know its patient.
 */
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

/**
 * Returns the tokens of an order's patients, or undefined if the patients are unknown. Some orders in the account's
 * list lack their prescriptions until the order is fetched individually.
 */
function getTokensOfOrder(order: OrderRecord, { Delivery }: RootState): string[] | undefined {
  if (order.token) return [order.token];
  const orderKey = appendTokenAndParam(undefined, order.orderid);
  const fetchedOrder = Delivery.orderData[orderKey];
  if (!order.prescriptions && !fetchedOrder) return undefined;
  return getPatientTokens(order.prescriptions ?? fetchedOrder?.prescriptions ?? []);
}

/** Fetches an order into the store, because the list of orders doesn't contain the patients of this order. */
async function fetchOrder({ orderid = '' }: OrderRecord): Promise<void> {
  // Without a patient record, `getOrderData` fetches the order for the account.
  const noPatientRecord = undefined;
  try {
    await getOrderData(noPatientRecord, orderid);
  } catch (error) {
    // After an outage, the caller retries. After any other error, the patients of the order stay unknown.
    if (isOutage(error)) throw error;
  }
}

/**
 * Fetches the list of the account's orders. Some orders in this list lack their patients, so this function then fetches
 * the newest of these orders individually.
 */
export async function fetchPlacedOrders(): Promise<void> {
  await getAccountOrders();
  const state = store.getState();
  const ordersWithUnknownPatients = getMedicineOrders(state).filter((order) => !getTokensOfOrder(order, state));
  const newestOrders = ordersWithUnknownPatients.slice(0, maxFetchedOrders);
  await Promise.all(newestOrders.map(fetchOrder));
}

function getDiscountIDs({ ids = [] }: OrderRecord): OrderChoices['ids'] {
  return ids.flatMap((idSet) => {
    // Older orders only contain references to the pictures of the discount ID cards. Skip these references.
    if (typeof idSet !== 'object' || !idSet.setid) return [];
    return { idsetid: idSet.setid, name: idSet.setname };
  });
}

/**
 * Returns the patients, the contact person and the discount ID cards of each of the account's medicine orders, newest
 * first. Leaves out orders whose patients are unknown.
 */
export const selectPlacedOrderChoices = (state: RootState): OrderChoices[] =>
  getMedicineOrders(state).flatMap((order) => {
    const tokens = getTokensOfOrder(order, state);
    return tokens ? { tokens, contactperson: getContactPerson(order), ids: getDiscountIDs(order) } : [];
  });
