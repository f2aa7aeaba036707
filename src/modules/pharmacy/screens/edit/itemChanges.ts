import { namesCombinerArgs } from '@/core/text';
import { getUniqueKey } from '@/modules/orders/basket/items';
import type { BasketItem, BreakdownLine, MedicineProfile } from '@/modules/orders/basket/schemas';

export type ItemChange = { type: 'remove' | 'update' | 'add'; item: BasketItem };

export const getProductKey = (basketItem: BasketItem) => getUniqueKey({ basketItem });

/**
 * Lists the changes that turn the saved items into the edited items. Doesn't remove items that were added on another
 * phone during the editing, because the patient hasn't seen them.
 */
export function getItemChanges(
  savedItems: BasketItem[],
  editedItems: BasketItem[],
  hasBeenShown: (savedItem: BasketItem) => boolean,
): ItemChange[] {
  const savedIDs = new Set(savedItems.map(({ itemid }) => itemid));
  const isNew = ({ itemid }: BasketItem) => !itemid || !savedIDs.has(itemid);
  const unmatchedItems = new Set(editedItems);

  const changes = savedItems.flatMap((savedItem): ItemChange[] => {
    const candidates = [...unmatchedItems];
    const hasSameID = ({ itemid }: BasketItem) => itemid && itemid === savedItem.itemid;
    // After a partly failed save, the saved copy of a new item has an `itemid`, but the edited copy has none.
    const isSameNewItem = (item: BasketItem) => isNew(item) && getProductKey(item) === getProductKey(savedItem);
    const editedItem = candidates.find(hasSameID) ?? candidates.find(isSameNewItem);
    if (!editedItem) return hasBeenShown(savedItem) ? [{ type: 'remove', item: savedItem }] : [];

    unmatchedItems.delete(editedItem);
    const { quantity } = editedItem;
    const hasSameQuantity = quantity === (savedItem.quantity ?? 0);
    return hasSameQuantity ? [] : [{ type: 'update', item: { ...savedItem, quantity } }];
  });
  const additions = [...unmatchedItems].map((item): ItemChange => ({ type: 'add', item }));
  return [...changes, ...additions];
}

export type ProductsByCatalogID = Record<string, MedicineProfile>;

type RestorableItem = {
  product: MedicineProfile & BreakdownLine;
  /** Undefined if the patient has removed the medicine. */
  editedItem?: BasketItem;
};

/** Returns the prescribed medicines that are missing from the edited items or have another quantity there. */
export function getRestorableItems(
  prescribedItems: BreakdownLine[],
  editedItems: BasketItem[],
  productsByCatalogID: ProductsByCatalogID,
): RestorableItem[] {
  return prescribedItems.flatMap((prescribedItem) => {
    const product = createProduct(prescribedItem, productsByCatalogID);
    const productKeys = [getProductKey(product), getProductKey(prescribedItem)];
    const editedItem = editedItems.find((item) => productKeys.includes(getProductKey(item)));
    const isUnchanged = editedItem && editedItem.quantity === prescribedItem.quantity;
    return isUnchanged ? [] : [{ product, editedItem }];
  });
}

function createProduct(
  prescribedItem: BreakdownLine,
  productsByCatalogID: ProductsByCatalogID,
): RestorableItem['product'] {
  const { catalogid, profileid, name, name_generic, type, dosage, quantity } = prescribedItem;
  if (catalogid || profileid) return { ...prescribedItem, ...productsByCatalogID[catalogid ?? ''], quantity };
  // A medicine that is not in the catalogue is ordered by its name alone, so the name includes the type and dosage.
  return { name: namesCombinerArgs(name || name_generic, type, dosage), quantity };
}
