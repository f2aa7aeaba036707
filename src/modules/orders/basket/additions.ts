import { patiently } from '@/core/reading/untilItComes';
import { doneReply } from '@/core/replies/results';
import { inTurn } from '@/core/requests/inTurn';
import { isOutage } from '@/core/requests/RequestFailure';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';
import { sendEvent } from '@/platform/reports/analytics';

import { type AwaitedItem, Pharmacy } from './actions';
import { addOnce, amounts, getBasket, longWait, removeItem, run, write } from './calls';
import { ENDPOINTS } from './endpoints';
import { nameOf, newKeyOf, productIDOf } from './items';
import { endOfReorders, prepareToAdd } from './reorder';
import type { BasketItem, MedicineProfile } from './replies';
import { UnderWay } from './underWay';

const longestRemoval = 10_000;
/** So long after a new start what was sent before it may still arrive. */
const longestArrival = 120_000;

// By the keys of their lines.
export const additions = new UnderWay();
const removals = new UnderWay();
const arrivals = new UnderWay();

const awaitedWith = (key: string) => store.getState().Pharmacy.awaitedItems.find((one) => one.key === key);

/**
 * Adds a product by its id, and anything else by its name; after an outage again and again for so long, in
 * milliseconds, as `patience` says. The basket names it from now on until it is there. Gives false where the patient has
 * let it go meanwhile.
 */
export async function addItemToBasket(
  item: BasketItem & MedicineProfile,
  quantity = 1,
  prescriptionID = '',
  patience = 0,
): Promise<boolean> {
  const key = newKeyOf(item, prescriptionID);
  const known = awaitedWith(key);
  const line = { item, quantity, prescriptionID, key, sentAt: known?.sentAt };
  // One that is only moved stands elsewhere in the basket meanwhile.
  const isMoved = !!item.itemid;
  const show = () => isMoved || store.dispatch(Pharmacy.awaitItem(line));
  if (!known) reportAddition(line);
  const arrival = followSent(key);
  show();

  await additions.join(key, async (isHeld) => {
    await arrival;
    // What was let go a moment ago would take this one along, and once it shows in the basket, pass for it.
    const removal = removals.value.get(key);
    await removal?.catch(() => {});
    if (removal && isHeld()) show();

    const isWanted = () => isHeld() && (isMoved || !!awaitedWith(key));
    const add = () => addLine(line, isWanted);
    const addAgain = (failure: unknown) =>
      patience && isOutage(failure) ? patiently(add, patience) : Promise.reject(failure);
    let isAdded = false;
    try {
      // The lines of a prescription keep the doctor's order.
      await inTurn(prescriptionID || key, () => add().catch(addAgain));
      isAdded = true;
    } finally {
      if (isHeld()) store.dispatch(Pharmacy.updateAwaitedItem({ key, isAdded, sentAt: undefined }));
    }
  });
  return !removals.value.has(key);
}

function reportAddition({ item, prescriptionID }: AwaitedItem) {
  const item_id = productIDOf(item) || 'custom_item';
  const item_category = prescriptionID ? 'has_prescription' : undefined;
  void sendEvent('add_to_cart', { items: [{ item_id, item_name: nameOf(item), item_category }] });
}

function addLine({ item, quantity, prescriptionID, key }: AwaitedItem, isWanted: () => boolean) {
  const id = productIDOf(item);
  const body = id ? { quantity } : { name: nameOf(item), quantity };
  const send = () => {
    store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: Date.now() }));
    return write(_post(ENDPOINTS.newItem(prescriptionID, id), undefined, body, longWait), doneReply);
  };
  return run(`add${id ? 'Catalog' : 'Unknown'}ItemTo${prescriptionID ? 'Prescription' : 'Basket'}`, async () => {
    await prepareToAdd();
    // It was let go, or only an old basket had lacked it.
    if (isWanted()) await addOnce({ kind: `basket ${key}`, send }, () => amounts().get(key) ?? 0, quantity);
  });
}

/** For what was added and isn't wanted after all. If it arrives all the same, it is taken out again. */
export function letGo(key: string) {
  store.dispatch(Pharmacy.forgetItem(key));
  const coming = [additions.drop(key), arrivals.drop(key)];
  return removals.join(key, async () => {
    await Promise.allSettled(coming);
    await patiently(getBasket);
    const itemID = store.getState().Pharmacy.basket_itemIDs[key];
    if (itemID) await removeItem(itemID);
  });
}

/** What is on its way into a removed prescription is refused there, and no failure of which to tell. */
export function dropLinesOf(prescriptionID: string): void {
  for (const one of store.getState().Pharmacy.awaitedItems)
    if (one.prescriptionID === prescriptionID) void additions.drop(one.key);
}

/**
 * After a new start nobody hears the answer to what was sent just before. It may still arrive, so for a while it is
 * looked for in the basket: until then it is neither missing nor sent again.
 */
function followSent(key: string): Promise<unknown> | undefined {
  const sentAt = awaitedWith(key)?.sentAt;
  if (!sentAt || additions.value.has(key)) return;
  return arrivals.join(key, async (isHeld) => {
    const look = async () => {
      await getBasket();
      if (!store.getState().Pharmacy.basket_itemIDs[key]) return Promise.reject();
    };
    await patiently(look, Math.min(longestArrival, sentAt + longestArrival - Date.now())).catch(() => {});
    if (isHeld()) store.dispatch(Pharmacy.updateAwaitedItem({ key, sentAt: undefined }));
  });
}

export function followAllSent(): void {
  for (const { key } of store.getState().Pharmacy.awaitedItems) void followSent(key);
}

/** Reads the basket once all that is on its way there has arrived. */
export async function settle() {
  await Promise.all([additions.end(), arrivals.end(), endOfReorders()]);
  // What was let go may hang. Should it come after all, the next look at the basket tells.
  await Promise.race([removals.end(), wait(longestRemoval)]);
  await patiently(getBasket);
}
