/**
 * A medicine that the patient orders by name. `item` is the typed name, `quantity` a typed text such as "10 tablets".
 */
export type TypedMedicine = { item: string; quantity: string };

/** Removes the spaces around a typed text. */
export const clearItem = (text?: string): string => String(text ?? '').trim();

export const emptyMedicine: TypedMedicine = { item: '', quantity: '' };

export const isComplete = ({ item, quantity }: TypedMedicine): boolean => !!item && !!quantity;

export function isHalfFilled({ item, quantity }: TypedMedicine): boolean {
  const hasItem = !!item;
  const hasQuantity = !!quantity;
  return hasItem !== hasQuantity;
}

/** Creates the medicines that the form shows when it opens. */
export function createInitialItems(names: string | string[] = [], quantities: string | string[] = []): TypedMedicine[] {
  const nameList = [names].flat();
  const quantityList = [quantities].flat();
  if (!nameList.length) return [emptyMedicine];
  return nameList.map((name, index) => ({ item: clearItem(name), quantity: clearItem(quantityList[index]) }));
}
