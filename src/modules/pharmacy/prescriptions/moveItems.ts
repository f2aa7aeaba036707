import { store } from '@/core/store/store';
import { BasketService } from '@/modules/orders/basket/service';

export const notAllMoved = 'Some items could not be added to the prescription. Please try again.';

/** Moves lines without a prescription into one, and tells how many failed. A line is only removed once it is copied. */
export async function moveItemsInto(prescriptionID: string, itemIDs: string[]): Promise<number> {
  const waiting = store.getState().Pharmacy.basket.nonprescription ?? [];
  let failed = 0;
  for (const id of itemIDs) {
    const line = waiting.find(({ itemid }) => itemid === id);
    if (!line) continue;
    try {
      await BasketService.addItemToBasket(line, line.quantity || 1, prescriptionID);
      await BasketService.removeItem(id, false);
    } catch {
      failed += 1;
    }
  }
  await BasketService.getBasket().catch(() => {});
  return failed;
}
