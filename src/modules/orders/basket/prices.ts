import type { BasketItem } from './replies';

type Priced = { unitPrice?: number; quantity?: number };
type Section = { uploadid?: string; prescriptionid?: string; items?: BasketItem[] };
type Contents = { prescriptions?: Section[]; nonprescription?: Priced[] };

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);
export const worthOf = (lines: Priced[]) => sum(lines.map(({ unitPrice = 0, quantity = 0 }) => unitPrice * quantity));

/** By the catalogue's prices; nothing without a list. */
export const calculateSubtotal = (items?: BasketItem[]): number | undefined =>
  items && worthOf(items.map(({ profileObject, quantity }) => ({ unitPrice: profileObject?.maxprice, quantity })));

export const calculateBasketTotalPrice = ({ prescriptions = [], nonprescription = [] }: Contents): number =>
  sum(prescriptions.map(({ items }) => calculateSubtotal(items) ?? 0)) + worthOf(nonprescription);

/** Whether a product of the catalogue has no price yet. Typed lines don't count. */
export const hasZeroOrNullPrices = (items: BasketItem[] = []): boolean =>
  items.some(({ profileObject }) => profileObject && !profileObject.maxprice);

export const basketIsEmpty = ({ prescriptions, nonprescription }: Contents): boolean =>
  prescriptions?.length === 0 && nonprescription?.length === 0;

export const findSectionIndexByPrescriptionID = (sections: Section[], prescriptionID?: string): number =>
  sections.findIndex((section) => section.prescriptionid === prescriptionID);
