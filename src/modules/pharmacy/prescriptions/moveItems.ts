import { store } from '@/core/store/store';
import { findPrescription } from '@/modules/orders/basket/items';
import type { BasketItem } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { sendQuantities } from '../products/waitingQuantities';

/** By a line's id: where it was copied to, in a move that then failed to remove it. */
const strayCopies = new Map<string, { prescriptionID: string; quantity: number }>();

/** Otherwise a second try would order the line twice. Tells whether the line is still there to be moved. */
async function takeBackCopy(id: string, { profileid, name }: BasketItem): Promise<boolean> {
  const stray = strayCopies.get(id);
  if (!stray) return true;
  const { basket } = await BasketService.getBasket();
  // Only the answer to the removal was lost.
  if (!basket.nonprescription.some(({ itemid }) => itemid === id)) return false;
  const copy = findPrescription(basket, stray.prescriptionID)?.items.find((item) =>
    profileid ? item.profileid === profileid : item.name === name,
  );
  if (copy?.itemid) {
    const quantity = (copy.quantity || 1) - stray.quantity;
    if (quantity > 0) await BasketService.updateItemQuantity(copy.itemid, { quantity });
    else await BasketService.removeItem(copy.itemid, { refresh: false });
  }
  strayCopies.delete(id);
  return true;
}

/** Moves lines without a prescription into one, and tells how many failed. A line is only removed once it is copied. */
export async function moveItemsToPrescription(prescriptionID: string, itemIDs: string[]): Promise<number> {
  await sendQuantities();
  const waiting = store.getState().Pharmacy.basket.nonprescription ?? [];
  let failed = 0;
  for (const id of itemIDs) {
    const line = waiting.find(({ itemid }) => itemid === id);
    if (!line) continue;
    try {
      if (await takeBackCopy(id, line)) {
        const quantity = line.quantity || 1;
        await BasketService.addItemToBasket(line, quantity, prescriptionID);
        strayCopies.set(id, { prescriptionID, quantity });
        await BasketService.removeItem(id, { refresh: false });
      }
      strayCopies.delete(id);
    } catch {
      failed += 1;
    }
  }
  await BasketService.getBasket().catch(() => {});
  return failed;
}
