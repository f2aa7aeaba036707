import { store } from '@/core/store/store';
import { findPrescription } from '@/modules/orders/basket/items';
import type { BasketItem } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { savePendingQuantities } from '../products/pendingQuantities';

/**
 * A move copies an item into a prescription, then removes the original item. If the removal fails, this map remembers
 * the copy by the id of the original item.
 */
const unfinishedMoves = new Map<string, { prescriptionID: string; quantity: number }>();

/**
 * Returns true if an earlier attempt has already moved the item. If that attempt has only copied the item, removes the
 * copy, so that the item isn't ordered twice.
 */
async function completeOrUndoEarlierMove(
  originalID: string,
  { profileid: productID, name }: BasketItem,
): Promise<boolean> {
  const unfinishedMove = unfinishedMoves.get(originalID);
  if (!unfinishedMove) return false;
  const { basket } = await BasketService.getBasket();
  const isOriginalInBasket = basket.nonprescription.some(({ itemid }) => itemid === originalID);
  // The back end has removed the original item in the earlier attempt, but the response was lost.
  if (!isOriginalInBasket) return true;

  const isSameProduct = (item: BasketItem) => (productID ? item.profileid === productID : item.name === name);
  const copy = findPrescription(basket, unfinishedMove.prescriptionID)?.items.find(isSameProduct);
  if (copy?.itemid) {
    // If the prescription already contained the same product before the copy, only subtract the copied quantity.
    const quantityBeforeCopy = (copy.quantity || 1) - unfinishedMove.quantity;
    if (quantityBeforeCopy > 0) await BasketService.updateItemQuantity(copy.itemid, { quantity: quantityBeforeCopy });
    else await BasketService.removeItem(copy.itemid, { refresh: false });
  }
  unfinishedMoves.delete(originalID);
  return false;
}

async function moveItem(originalID: string, item: BasketItem, prescriptionID: string) {
  const isAlreadyMoved = await completeOrUndoEarlierMove(originalID, item);
  if (!isAlreadyMoved) {
    const quantity = item.quantity || 1;
    await BasketService.addItemToBasket(item, quantity, prescriptionID);
    // If `removeItem` throws, the unfinished move stays in the map, and the next attempt removes the copy.
    unfinishedMoves.set(originalID, { prescriptionID, quantity });
    await BasketService.removeItem(originalID, { refresh: false });
  }
  unfinishedMoves.delete(originalID);
}

/** Moves items without a prescription into a prescription. Returns the number of items that could not be moved. */
export async function moveItemsToPrescription(prescriptionID: string, itemIDs: string[]): Promise<number> {
  await savePendingQuantities();
  const itemsWithoutPrescription = store.getState().Pharmacy.basket.nonprescription ?? [];
  let failedCount = 0;
  for (const itemID of itemIDs) {
    const item = itemsWithoutPrescription.find(({ itemid }) => itemid === itemID);
    if (!item) continue;
    try {
      await moveItem(itemID, item, prescriptionID);
    } catch {
      failedCount += 1;
    }
  }
  await BasketService.getBasket().catch(() => {});
  return failedCount;
}
