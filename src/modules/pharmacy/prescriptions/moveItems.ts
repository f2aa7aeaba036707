import { store } from '@/core/store/store';
import { findPrescription } from '@/modules/orders/basket/items';
import type { BasketItem } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { savePendingQuantities } from '../products/pendingQuantities';

/**
 * Moves that have copied an item into a prescription, but have failed to remove the original item. The keys are the ids
 * of the original items.
 */
const unfinishedMoves = new Map<string, { prescriptionID: string; quantity: number }>();

/**
 * Removes the copy from an unfinished move, because another move would order the item twice. Returns false if the
 * original item is no longer in the basket, so that there is nothing left to move.
 */
async function undoUnfinishedMove(originalID: string, { profileid, name }: BasketItem): Promise<boolean> {
  const unfinishedMove = unfinishedMoves.get(originalID);
  if (!unfinishedMove) return true;
  const { basket } = await BasketService.getBasket();
  const isOriginalInBasket = basket.nonprescription.some(({ itemid }) => itemid === originalID);
  // The back end has removed the original item, but its response was lost.
  if (!isOriginalInBasket) return false;

  const isSameProduct = (item: BasketItem) => (profileid ? item.profileid === profileid : item.name === name);
  const copy = findPrescription(basket, unfinishedMove.prescriptionID)?.items.find(isSameProduct);
  if (copy?.itemid) {
    // The prescription may have contained the product before the move.
    const previousQuantity = (copy.quantity || 1) - unfinishedMove.quantity;
    if (previousQuantity > 0) await BasketService.updateItemQuantity(copy.itemid, { quantity: previousQuantity });
    else await BasketService.removeItem(copy.itemid, { refresh: false });
  }
  unfinishedMoves.delete(originalID);
  return true;
}

/** Copies an item into a prescription, then removes the original item. */
async function moveItem(originalID: string, item: BasketItem, prescriptionID: string) {
  const canBeMoved = await undoUnfinishedMove(originalID, item);
  if (canBeMoved) {
    const quantity = item.quantity || 1;
    await BasketService.addItemToBasket(item, quantity, prescriptionID);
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
