import type { BasketItem } from './schemas';

type PricedItem = { unitPrice?: number; quantity?: number };
type PrescriptionSection = { uploadid?: string; prescriptionid?: string; items?: BasketItem[] };
type BasketContents = { prescriptions?: PrescriptionSection[]; nonprescription?: PricedItem[] };

const addUp = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

export function sumPrices(items: PricedItem[]): number {
  const prices = items.map(({ unitPrice = 0, quantity = 0 }) => unitPrice * quantity);
  return addUp(prices);
}

/** Adds up the prices from the catalogue. */
export function calculateSubtotal(items?: BasketItem[]): number | undefined {
  if (!items) return undefined;
  const pricedItems = items.map(({ profileObject, quantity }) => ({ unitPrice: profileObject?.maxprice, quantity }));
  return sumPrices(pricedItems);
}

export function calculateBasketTotalPrice({ prescriptions = [], nonprescription = [] }: BasketContents): number {
  const subtotals = prescriptions.map(({ items }) => calculateSubtotal(items) ?? 0);
  return addUp(subtotals) + sumPrices(nonprescription);
}

/** Items that the patient has typed never have a price, so they are ignored. */
export const hasZeroOrNullPrices = (items: BasketItem[] = []): boolean =>
  items.some(({ profileObject }) => profileObject && !profileObject.maxprice);

export const basketIsEmpty = ({ prescriptions, nonprescription }: BasketContents): boolean =>
  prescriptions?.length === 0 && nonprescription?.length === 0;

export const findSectionIndexByPrescriptionID = (sections: PrescriptionSection[], prescriptionID?: string): number =>
  sections.findIndex((section) => section.prescriptionid === prescriptionID);
