import { store } from '@/core/store/store';
import { findPrescription } from '@/modules/orders/basket/items';
import type { BasketItem } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { savePendingQuantities } from '../products/pendingQuantities';

/**
 * A move copies an item into a prescription, then removes the original item. This map contains the moves whose removal
 * has failed, by the id of the original item.
 */
const unfinishedMoves = new Map<string, { prescriptionID: string; quantity: number }>();

/**
 * Returns whether an earlier move was completed. If the original item still exists, removes its copy, so that the item
 * isn't ordered twice.
 */
async function completeOrUndoEarlierMove(
  originalID: string,
  { profileid: productID, name }: BasketItem,
): Promise<boolean> {
  const unfinishedMove = unfinishedMoves.get(originalID);
  if (!unfinishedMove) return false;
  const { basket } = await BasketService.getBasket();
  const isOriginalInBasket = basket.nonprescription.some(({ itemid }) => itemid === originalID);
  if (!isOriginalInBasket) {
    // The earlier removal was successful, but its response was lost.
    unfinishedMoves.delete(originalID);
    return true;
  }

  const isSameProduct = (item: BasketItem) => (productID ? item.profileid === productID : item.name === name);
  const itemInPrescription = findPrescription(basket, unfinishedMove.prescriptionID)?.items.find(isSameProduct);
  if (itemInPrescription?.itemid) {
    const { itemid, quantity: currentQuantity } = itemInPrescription;
    const quantityBeforeMove = (currentQuantity || 1) - unfinishedMove.quantity;
    const wasInPrescription = quantityBeforeMove > 0;
    if (wasInPrescription) await BasketService.updateItemQuantity(itemid, { quantity: quantityBeforeMove });
    else await BasketService.removeItem(itemid, { refresh: false });
  }
  unfinishedMoves.delete(originalID);
  return false;
}

async function moveItem(originalID: string, item: BasketItem, prescriptionID: string) {
  const isAlreadyMoved = await completeOrUndoEarlierMove(originalID, item);
  if (isAlreadyMoved) return;
  const quantity = item.quantity || 1;
  await BasketService.addItemToBasket(item, quantity, prescriptionID);
  unfinishedMoves.set(originalID, { prescriptionID, quantity });
  // If the removal fails, the next attempt starts by removing the copy from the prescription.
  await BasketService.removeItem(originalID, { refresh: false });
  unfinishedMoves.delete(originalID);
}

/**
 * Moves basket items without a prescription into a prescription. Returns the number of items that could not be moved.
 */
export async function moveItemsToPrescription(prescriptionID: string, itemIDs: string[]): Promise<number> {
  await savePendingQuantities();
  const itemsWithoutPrescription = store.getState().Pharmacy.basket.nonprescription ?? [];
  let failedCount = 0;
  for (const itemID of itemIDs) {
    const item = itemsWithoutPrescription.find(({ itemid }) => itemid === itemID);
    // The item was already moved or removed.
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
