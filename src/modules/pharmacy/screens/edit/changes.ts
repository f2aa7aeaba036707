import { namesCombinerArgs } from '@/core/text';
import { getUniqueKey } from '@/modules/orders/basket/items';
import type { BasketItem, BreakdownLine, MedicineProfile } from '@/modules/orders/basket/schemas';

export type Change = { type: 'remove' | 'update' | 'add'; item: BasketItem };

export const productKeyOf = (basketItem: BasketItem) => getUniqueKey({ basketItem });

/**
 * What turns the saved lines into the edited ones: removals and updates in the basket's order, then additions. A saved
 * line that the patient has never been shown stays.
 */
export function changesBetween(saved: BasketItem[], edited: BasketItem[], wasShown: (item: BasketItem) => boolean) {
  const savedIDs = new Set(saved.map(({ itemid }) => itemid));
  const left = new Set(edited);
  const isUnsaved = ({ itemid }: BasketItem) => !itemid || !savedIDs.has(itemid);

  const changes = saved.flatMap((item): Change[] => {
    const twin =
      [...left].find(({ itemid }) => itemid && itemid === item.itemid) ??
      [...left].find((line) => isUnsaved(line) && productKeyOf(line) === productKeyOf(item));
    if (!twin) return wasShown(item) ? [{ type: 'remove', item }] : [];
    left.delete(twin);
    const { quantity } = twin;
    return quantity === (item.quantity ?? 0) ? [] : [{ type: 'update', item: { ...item, quantity } }];
  });
  return [...changes, ...[...left].map((item): Change => ({ type: 'add', item }))];
}

export type Restorable = { product: MedicineProfile & BreakdownLine; line?: BasketItem };

/** What the doctor prescribed and the edited lines lack, or hold in another quantity. */
export function restorablesOf(
  prescribed: BreakdownLine[],
  edited: BasketItem[],
  profiles: Record<string, MedicineProfile>,
): Restorable[] {
  return prescribed.flatMap((written) => {
    const { catalogid, profileid, name, name_generic, type, dosage, quantity } = written;
    // What the catalogue doesn't have goes into the basket under one whole name.
    const product =
      catalogid || profileid
        ? { ...written, ...profiles[catalogid ?? ''], quantity }
        : { name: namesCombinerArgs(name || name_generic, type, dosage), quantity };
    const keys = [productKeyOf(product), productKeyOf(written)];
    const line = edited.find((item) => keys.includes(productKeyOf(item)));
    return line && line.quantity === quantity ? [] : [{ product, line }];
  });
}
