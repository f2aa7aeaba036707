import { store } from '@/core/store/store';
import { findPrescription } from '@/modules/orders/basket/items';
import type { BasketItem, BasketRecord } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { savePendingQuantities } from '../products/pendingQuantities';

type UnfinishedMove = { prescriptionID: string; quantity: number };

/** Moves that have copied an item, but not removed the original item. The keys are the ids of the original items. */
const unfinishedMoves = new Map<string, UnfinishedMove>();

/** Adds a copy of a basket item to a prescription, and then removes the original item. */
async function moveItem(originalID: string, item: BasketItem, prescriptionID: string) {
  const quantity = item.quantity || 1;
  await BasketService.addItemToBasket(item, quantity, prescriptionID);
  // If the removal fails, this entry stays, so that the next attempt calls `retryMove`.
  unfinishedMoves.set(originalID, { prescriptionID, quantity });
  await BasketService.removeItem(originalID, { refresh: false });
  unfinishedMoves.delete(originalID);
}

/** Repeats a move that has copied the item into a prescription, but got an error when it removed the original item. */
async function retryMove(
  originalID: string,
  item: BasketItem,
  prescriptionID: string,
  unfinishedMove: UnfinishedMove,
): Promise<void> {
  const { basket } = await BasketService.getBasket();
  const isOriginalInBasket = basket.nonprescription.some(({ itemid }) => itemid === originalID);
  if (!isOriginalInBasket) {
    // The original item was removed despite the error, so the move is finished.
    unfinishedMoves.delete(originalID);
    return;
  }
  // Remove the previous copy, because `moveItem` adds a new one. The patient can have selected another prescription.
  await removeCopy(item, unfinishedMove, basket);
  unfinishedMoves.delete(originalID);
  await moveItem(originalID, item, prescriptionID);
}

/** Removes the copy of a basket item that an unfinished move has added to a prescription. */
async function removeCopy(
  { profileid: productID, name }: BasketItem,
  { prescriptionID, quantity: copiedQuantity }: UnfinishedMove,
  basket: BasketRecord,
): Promise<void> {
  const isSameProduct = (item: BasketItem) => (productID ? item.profileid === productID : item.name === name);
  const itemInPrescription = findPrescription(basket, prescriptionID)?.items.find(isSameProduct);
  if (!itemInPrescription?.itemid) return;
  const { itemid, quantity: currentQuantity } = itemInPrescription;
  const quantityBeforeMove = (currentQuantity || 1) - copiedQuantity;
  const wasInPrescription = quantityBeforeMove > 0;
  if (wasInPrescription) await BasketService.updateItemQuantity(itemid, { quantity: quantityBeforeMove });
  else await BasketService.removeItem(itemid, { refresh: false });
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
    const unfinishedMove = unfinishedMoves.get(itemID);
    try {
      if (unfinishedMove) await retryMove(itemID, item, prescriptionID, unfinishedMove);
      else await moveItem(itemID, item, prescriptionID);
    } catch {
      failedCount += 1;
    }
  }
  await BasketService.getBasket().catch(() => {});
  return failedCount;
}
