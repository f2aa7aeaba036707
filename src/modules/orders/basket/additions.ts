import { patiently } from '@/core/reading/untilItComes';
import { doneReply } from '@/core/replies/results';
import { inTurn } from '@/core/requests/inTurn';
import { notTwice, recount } from '@/core/requests/notTwice';
import { isOutage } from '@/core/requests/RequestFailure';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { wait } from '@/core/waits';
import { sendEvent } from '@/platform/reports/analytics';

import { Pharmacy } from './actions';
import { getBasket, keep, learnBasket, longWait, removeItem, run, write } from './calls';
import { ENDPOINTS } from './endpoints';
import { amountsIn, nameOf, newKeyOf } from './items';
import { type BasketItem, basketReply, type MedicineProfile } from './replies';
import { UnderWay } from './underWay';

const REORDER = 'reorder';
const longestReorder = 60_000;
const longestRemoval = 10_000;
/** So long after a new start what was sent before it may still arrive. */
const longestArrival = 120_000;

const reorders = new UnderWay();
// By the keys of their lines.
export const additions = new UnderWay();
const removals = new UnderWay();
const arrivals = new UnderWay();

const awaitedWith = (key: string) => store.getState().Pharmacy.awaitedItems.find((one) => one.key === key);
const amounts = () => amountsIn(store.getState().Pharmacy.basket);
const total = () => [...amounts().values()].reduce((sum, amount) => sum + amount, 0);

/** Puts the lines of an earlier order into the basket. */
export const reorder = (orderid: string) =>
  reorders.join(orderid, () =>
    run('reorder', async () => {
      await learnBasket();
      const send = () =>
        write(_post(ENDPOINTS.reorder(orderid), undefined, undefined, longWait), basketReply).then(keep);
      return addOnce({ kind: REORDER, sent: orderid, send }, total);
    }),
  );

/** One may be waiting for the patient's answer to a question. */
const endOfReorders = async () => reorders.value.size && Promise.race([reorders.end(), wait(longestReorder)]);

/** What the patient adds must not pass for a reorder that never arrived. */
export async function prepareToAdd() {
  await endOfReorders();
  await learnBasket();
  recount(REORDER, total());
}

/** After a lost answer it counts as added once the basket's `amount` has grown by so much. */
const addOnce = (
  added: { kind: string; sent?: string; send: () => Promise<unknown> },
  amount: () => number,
  quantity = 1,
) =>
  notTwice({
    ...added,
    amount: amount(),
    async look(before) {
      await getBasket();
      return amount() >= before + quantity ? [{ done: undefined }] : [];
    },
  });

/**
 * Adds a product by its id, and anything else by its name; after an outage again and again for so long, in
 * milliseconds, as `patience` says. The basket names it from now on until it is there. Gives false where the patient has
 * let it go meanwhile. A line that is moved has an `itemid`: that one is still there.
 */
export async function addItemToBasket(
  item: BasketItem & MedicineProfile,
  quantity = 1,
  prescriptionID = '',
  patience = 0,
): Promise<boolean> {
  const id = item.profileid || item.catalogid;
  const name = nameOf(item);
  const line = id ? { quantity } : { name, quantity };
  const key = newKeyOf(item, prescriptionID);
  const known = awaitedWith(key);
  if (!known) {
    const item_category = prescriptionID ? 'has_prescription' : undefined;
    void sendEvent('add_to_cart', { items: [{ item_id: id || 'custom_item', item_name: name, item_category }] });
  }
  const show = () =>
    item.itemid || store.dispatch(Pharmacy.awaitItem({ item, quantity, prescriptionID, key, sentAt: known?.sentAt }));
  const arrival = followSent(key);
  show();

  const operation = `add${id ? 'Catalog' : 'Unknown'}ItemTo${prescriptionID ? 'Prescription' : 'Basket'}`;
  await additions.join(key, async (isHeld) => {
    const isWanted = () => isHeld() && !!(item.itemid || awaitedWith(key));
    const add = () =>
      run(operation, async () => {
        await prepareToAdd();
        // It was let go, or only an old basket had lacked it.
        if (!isWanted()) return;
        const send = () => {
          store.dispatch(Pharmacy.noteSent({ key, sentAt: Date.now() }));
          return write(_post(ENDPOINTS.newItem(prescriptionID, id), undefined, line, longWait), doneReply);
        };
        await addOnce({ kind: `basket ${key}`, send }, () => amounts().get(key) ?? 0, quantity);
        if (isHeld()) store.dispatch(Pharmacy.noteAdded(key));
      });
    const addAgain = (failure: unknown) =>
      patience && isOutage(failure) ? patiently(add, patience) : Promise.reject(failure);

    await arrival;
    // What was let go a moment ago would take this one along, and once it shows in the basket, pass for it.
    const removal = removals.value.get(key);
    await removal?.catch(() => {});
    if (removal && isHeld()) show();
    try {
      // The lines of a prescription keep the doctor's order.
      await inTurn(prescriptionID || key, () => add().catch(addAgain));
    } catch (failure) {
      if (isHeld()) throw failure;
    } finally {
      if (isHeld()) store.dispatch(Pharmacy.noteSent({ key }));
    }
  });
  return !removals.value.has(key);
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
    if (isHeld()) store.dispatch(Pharmacy.noteSent({ key }));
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
