import { formatMoney } from '@/core/money';
import { namesCombinerArgs } from '@/core/text';
import { sumPrices } from '@/modules/orders/basket/prices';
import type { OrderedItem, OrderPrescription, OrderRecord } from '@/modules/orders/schemas';

export type SummaryLine = { quantity?: number; name: string; price: string; isCrossedOut?: boolean };

/** The pharmacist's decisions about an item. */
const MatchTypes = {
  matched: 'matched',
  replaced: 'replaced',
  unavailable: 'unavailable',
  added: 'added',
  addedReplaced: 'added_replaced',
};

function createProductLine(item: OrderedItem): SummaryLine {
  const { quantity, name, brandname, genericname, formname, unitPrice, remarks } = item;
  const dosage = item.dosage || item.newdosage;
  const price = unitPrice && quantity ? formatMoney(unitPrice * quantity) : 'TBD';
  const productName = namesCombinerArgs(brandname, genericname, formname, dosage);
  if (productName) return { quantity, name: productName, price, isCrossedOut: false };

  // In the order form, the patient types the item's name, and its quantity as remarks.
  const nameAndRemarks = [name, remarks].filter(Boolean).join(' - ');
  const shownQuantity = remarks ? undefined : quantity;
  return { quantity: shownQuantity, name: nameAndRemarks, price, isCrossedOut: false };
}

const createCrossedOutLine = (item: OrderedItem): SummaryLine => ({
  ...createProductLine(item),
  price: 'Unavailable',
  isCrossedOut: true,
});

/**
 * Returns two lines if the pharmacist has replaced the product: the ordered product, crossed out, and the new product.
 */
export function createItemLines(item: OrderedItem): SummaryLine[] {
  const { matchType, targetProduct: pharmacistsProduct, isAdded: isAddedByPharmacist } = item;
  switch (matchType) {
    case MatchTypes.matched:
    case MatchTypes.added:
      return [createProductLine(pharmacistsProduct ?? item)];
    case MatchTypes.replaced:
    case MatchTypes.addedReplaced: {
      const orderedLine = createCrossedOutLine(item);
      return pharmacistsProduct ? [orderedLine, createProductLine(pharmacistsProduct)] : [orderedLine];
    }
    case MatchTypes.unavailable:
      // An item that the pharmacist has added contains no ordered product.
      if (isAddedByPharmacist && pharmacistsProduct) return [createCrossedOutLine(pharmacistsProduct)];
      return [createCrossedOutLine(item)];
    default:
      return [createProductLine(item)];
  }
}

const groupHeadings = {
  other: 'Other Items Added',
  discounted: 'Discounted Items (Senior Citizen/PWD)',
  regular: 'Non-discounted Items',
};

type Group = keyof typeof groupHeadings;

function getGroup({ name, remarks, matchType, targetProduct }: OrderedItem): Group {
  // Items that the patient has typed in the order form have a name and remarks.
  const isTypedByPatient = !!name && !!remarks;
  const isCheckedByPharmacist = !!matchType;
  if (isTypedByPatient && !isCheckedByPharmacist) return 'other';
  return targetProduct?.discountedSeniorPWD ? 'discounted' : 'regular';
}

export function createGroupedLines(items: OrderedItem[]): { heading: string; lines: SummaryLine[] }[] {
  const groups = Object.entries(groupHeadings).map(([group, heading]) => {
    const groupItems = items.filter((item) => getGroup(item) === group);
    return { heading, lines: groupItems.flatMap(createItemLines) };
  });
  return groups.filter(({ lines }) => lines.length > 0);
}

/** Until the pharmacist has sent the bill, the subtotal is an estimate. */
export function calculateAmounts(order: OrderRecord, prescriptions: OrderPrescription[]) {
  const { subtotal: billedSubtotal, amount: billedTotal = 0 } = order;
  const { deliveryfee = 0, fees = 0, salesdiscount = 0, vatdiscount = 0 } = order;
  const prescribedItems = prescriptions.flatMap(({ orderData = [] }) => orderData);
  const items = [...(order.orderData ?? []), ...prescribedItems];

  const subtotal = billedSubtotal || estimateSubtotal(items);
  const serviceFees = deliveryfee + fees;
  const discount = -Math.abs(salesdiscount + vatdiscount);
  const amounts = { subtotal, serviceFees, discount };

  // If the pharmacist has checked the items and none is available, a subtotal of 0 is correct.
  const hasPharmacistCheckedItems = items.some(({ matchType }) => matchType);
  const isSubtotalKnown = !!subtotal || hasPharmacistCheckedItems;
  if (!isSubtotalKnown) {
    // Before the items have prices, `billedTotal` can consist of the service fees alone. Don't show these as the total.
    const total = billedTotal > serviceFees ? billedTotal : 0;
    return { ...amounts, total, isBilled: total !== 0 };
  }
  const total = billedTotal || subtotal + serviceFees + discount;
  const isBilled = !!billedTotal || !!billedSubtotal;
  return { ...amounts, total, isBilled };
}

function estimateSubtotal(items: OrderedItem[]): number {
  const availableItems = items.filter(({ matchType }) => matchType !== MatchTypes.unavailable);
  const products = availableItems.map((item) => {
    const isCheckedByPharmacist = !!item.matchType;
    const suppliedProduct = isCheckedByPharmacist ? item.targetProduct : undefined;
    return suppliedProduct ?? item;
  });
  return sumPrices(products);
}
