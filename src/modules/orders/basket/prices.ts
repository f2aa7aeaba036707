import type { BasketItem } from './schemas';

type PricedItem = { unitPrice?: number; quantity?: number };
type PrescriptionSection = { uploadid?: string; prescriptionid?: string; items?: BasketItem[] };
type BasketContents = { prescriptions?: PrescriptionSection[]; nonprescription?: PricedItem[] };

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

export const sumPrices = (items: PricedItem[]) =>
  sum(items.map(({ unitPrice = 0, quantity = 0 }) => unitPrice * quantity));

/** Uses the catalogue's prices. */
export function calculateSubtotal(items?: BasketItem[]): number | undefined {
  if (!items) return undefined;
  return sumPrices(items.map(({ profileObject, quantity }) => ({ unitPrice: profileObject?.maxprice, quantity })));
}

export function calculateBasketTotalPrice({ prescriptions = [], nonprescription = [] }: BasketContents): number {
  const subtotals = prescriptions.map(({ items }) => calculateSubtotal(items) ?? 0);
  return sum(subtotals) + sumPrices(nonprescription);
}

/** Whether a catalogue product has no price yet. Items that the patient typed never have one and are ignored. */
export const hasZeroOrNullPrices = (items: BasketItem[] = []): boolean =>
  items.some(({ profileObject }) => profileObject && !profileObject.maxprice);

export const basketIsEmpty = ({ prescriptions, nonprescription }: BasketContents): boolean =>
  prescriptions?.length === 0 && nonprescription?.length === 0;

export const findSectionIndexByPrescriptionID = (sections: PrescriptionSection[], prescriptionID?: string): number =>
  sections.findIndex((section) => section.prescriptionid === prescriptionID);
