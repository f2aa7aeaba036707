import { namesCombinerArgs } from '@/core/text';
import { ownValue } from '@/core/values';

import type { AwaitedItem } from './actions';
import type { BasketItem, BasketPrescription, BasketRecord, BreakdownLine, MedicineProfile } from './replies';

type KeyParts = { basketItem?: BasketItem; profileID?: string; prescriptionID?: string };

/** Nothing for what was typed, or isn't in the catalogue. */
export const productIDOf = ({ profileid, catalogid }: Pick<BasketItem, 'profileid' | 'catalogid'>) =>
  profileid || catalogid;

/** Names a product within a prescription, or outside of any: "RX1_1043_", "__Vitamin C syrup". */
export function getUniqueKey({ basketItem, profileID, prescriptionID = '' }: KeyParts): string {
  const id = profileID || productIDOf(basketItem ?? {});
  return [prescriptionID, id, id ? '' : basketItem?.name].join('_');
}

/** The key that the line of a product will have once it is added. */
export const newKeyOf = (item: MedicineProfile & BasketItem, prescriptionID: string): string =>
  getUniqueKey({ basketItem: { name: nameOf(item) }, profileID: productIDOf(item), prescriptionID });

/** A doctor may write a medicine once for each dose, and half tablets. The basket holds it once, in whole pieces. */
export function oneLineEach(written: BreakdownLine[]): BreakdownLine[] {
  const lines = new Map<string, BreakdownLine>();
  for (const line of written) {
    const key = newKeyOf(line, '');
    const held = lines.get(key);
    lines.set(key, held ? { ...held, quantity: (held.quantity ?? 0) + (line.quantity ?? 0) } : line);
  }
  return [...lines.values()].map((line) => ({ ...line, quantity: Math.ceil(line.quantity ?? 0) }));
}

/** The key of a line that is being edited. Typed lines may share a name, so their ids tell them apart. */
export function getLineKey(basketItem: BasketItem, prescriptionID?: string): string {
  const key = getUniqueKey({ basketItem, prescriptionID });
  const { itemid, profileid, catalogid } = basketItem;
  return itemid && !profileid && !catalogid ? `${key}_${itemid}` : key;
}

export const linesOf = ({ prescriptions, nonprescription }: BasketRecord): BasketItem[] => [
  ...prescriptions.flatMap(({ items }) => items),
  ...nonprescription,
];

export const prescriptionIn = ({ prescriptions }: BasketRecord, id?: string): BasketPrescription | undefined =>
  prescriptions.find(({ prescriptionid }) => prescriptionid === id);

type Contents = { basket: BasketRecord; awaitedItems: AwaitedItem[] };

const awaitedFor = ({ awaitedItems }: Contents, id: string) => awaitedItems.filter((one) => one.prescriptionID === id);

/**
 * Whether the file itself is ordered, whole or by instructions: the patient has chosen it whole, and then lines may stand
 * beside it, or has attached it without any. Not so while its lines are still being added.
 */
export const isFileOrdered = (one: BasketPrescription, contents: Contents): boolean =>
  (one.partial === false && !one.remarks) || (!one.items.length && !awaitedFor(contents, one.prescriptionid).length);

/**
 * Whether these lines, by `itemid` or the key of what is awaited, are the last that are wanted of a prescription. It goes
 * with them, for without any it would stand for its whole file.
 */
export function areLastOf(prescriptionID: string, lines: (string | undefined)[], contents: Contents): boolean {
  const held = prescriptionIn(contents.basket, prescriptionID);
  if (held && isFileOrdered(held, contents)) return false;
  const wanted = [
    ...(held?.items.map(({ itemid }) => itemid) ?? []),
    ...awaitedFor(contents, prescriptionID).map(({ key }) => key),
  ];
  return wanted.every((line) => lines.includes(line));
}

/** How much a basket holds of each product, by `getUniqueKey`, and one of each prescription. */
export function amountsIn({ prescriptions, nonprescription }: BasketRecord): Map<string, number> {
  const amounts = new Map(prescriptions.map(({ prescriptionid }) => [prescriptionid, 1]));
  const count = (items: BasketItem[], prescriptionID?: string) => {
    for (const basketItem of items) {
      const key = getUniqueKey({ basketItem, prescriptionID });
      amounts.set(key, (amounts.get(key) ?? 0) + (basketItem.quantity ?? 0));
    }
  };
  count(nonprescription);
  for (const { items, prescriptionid } of prescriptions) count(items, prescriptionid);
  return amounts;
}

/** The basket with other quantities, by `itemid`. A line of which none is left is gone. */
export function withQuantities(basket: BasketRecord, quantities: Record<string, { quantity: number }>): BasketRecord {
  const change = (items: BasketItem[]) =>
    items.flatMap((item) => {
      const changed = ownValue(quantities, item.itemid);
      if (!changed) return item;
      return changed.quantity > 0 ? { ...item, ...changed } : [];
    });
  return {
    ...basket,
    prescriptions: basket.prescriptions.map((one) => ({ ...one, items: change(one.items) })),
    nonprescription: change(basket.nonprescription),
  };
}

/** All that an order of the basket would hold, with what is still being added, as one text to compare. */
export function contentOf(basket: BasketRecord, awaited: AwaitedItem[] = []): string {
  const amounts = amountsIn(basket);
  for (const { key, quantity } of awaited) amounts.set(key, (amounts.get(key) ?? 0) + quantity);
  const files = basket.prescriptions.map((one) => [one.prescriptionid, one.uploadid, one.remarks ?? '', one.partial]);
  return JSON.stringify([...amounts, ...files].sort());
}

/** What the patient typed has no product record, and needs none. */
export const needsPrescription = (product?: MedicineProfile): boolean => !!product?.profileid && product.isRx !== 0;

const pictureInfo = 33;

export const getPharmacyProductImageURI = (detailedinfo?: MedicineProfile['detailedinfo']): string | null =>
  detailedinfo?.find(({ infoid }) => infoid === pictureInfo)?.details[0]?.image || null;

type Names = { title: string; subtitle?: string };

/** For a line's `profileObject` where it has one, else for the line itself. */
export const getFinalNamesForItem = (item: MedicineProfile): Names =>
  item.profileid ? extractNamesFromKnownItem(item) : { title: item.name ?? '' };

function extractNamesFromKnownItem(product: MedicineProfile): Names {
  const { brandname, name, genericname, formname, dosage, newdosage, packaging } = product;
  const isBare = !dosage && !formname && !packaging;
  if (isBare && genericname && brandname !== undefined && genericname.toLowerCase().includes(brandname.toLowerCase())) {
    return { title: genericname, subtitle: brandname };
  }
  return {
    title: namesCombinerArgs(brandname || name, formname, dosage || newdosage, packaging),
    subtitle: genericname,
  };
}

/** Also of what a doctor wrote or the patient typed. */
export const nameOf = (item: MedicineProfile & BasketItem): string =>
  (productIDOf(item) && getFinalNamesForItem(item).title) ||
  namesCombinerArgs(item.name || item.name_generic, item.type, item.dosage);

export const convertProductToBasketItem = (product: MedicineProfile): BasketItem => ({
  name: product.brandname || product.name,
  dosage: product.dosage || product.newdosage,
  name_generic: product.name_generic,
  type: product.type,
  orderitemtype: 'medicine',
  profileid: product.profileid,
  profileObject: product,
  quantity: 1,
  unitPrice: product.maxprice,
});

/** The sum of what has a price, and whether something has none. An item's own quantity goes before the table's. */
export function computeItems(items: BasketItem[] = [], quantities: Record<string, number> = {}) {
  let total = 0;
  let hasNullPrice = false;
  for (const basketItem of items) {
    const price = basketItem.profileObject?.maxprice;
    const listed = quantities[getUniqueKey({ basketItem })];
    if (!price) hasNullPrice = true;
    else total += price * (basketItem.quantity || listed || 1);
  }
  return { total, hasNullPrice };
}
