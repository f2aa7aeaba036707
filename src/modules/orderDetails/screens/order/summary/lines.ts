import { formatMoney } from '@/core/money';
import { namesCombinerArgs } from '@/core/text';
import { sumPrices } from '@/modules/orders/basket/prices';
import type { OrderedItem, OrderPrescription, OrderRecord } from '@/modules/orders/schemas';

/** A line of the order summary. An item can have two lines: the ordered product, and the product that replaces it. */
export type Line = { quantity?: number; name: string; price: string; isCrossedOut?: boolean };

/** What the pharmacist decided about an item. */
const MatchTypes = {
  matched: 'matched',
  replaced: 'replaced',
  unavailable: 'unavailable',
  added: 'added',
  addedReplaced: 'added_replaced',
};

function createLine(item: OrderedItem): Line {
  const { quantity, name, brandname, genericname, formname, dosage, newdosage, unitPrice, remarks } = item;
  const price = unitPrice && quantity ? formatMoney(unitPrice * quantity) : 'TBD';
  const productName = namesCombinerArgs(brandname, genericname, formname, dosage || newdosage);
  if (productName) return { quantity, name: productName, price, isCrossedOut: false };
  // The patient typed the name of this item. If the item comes from the order form, the remarks already contain the
  // quantity, so don't show it twice.
  const typedText = [name, remarks].filter(Boolean).join(' - ');
  return { quantity: remarks ? undefined : quantity, name: typedText, price, isCrossedOut: false };
}

const createUnavailableLine = (item: OrderedItem): Line => ({
  ...createLine(item),
  price: 'Unavailable',
  isCrossedOut: true,
});

/** Returns the lines for an item. The lines depend on what the pharmacist decided about the item. */
export function createLines(item: OrderedItem): Line[] {
  const { matchType, targetProduct, isAdded: isAddedByPharmacist } = item;
  const suppliedProduct = targetProduct ?? item;
  switch (matchType) {
    case MatchTypes.matched:
    case MatchTypes.added:
      return [createLine(suppliedProduct)];
    case MatchTypes.replaced:
    case MatchTypes.addedReplaced:
      return targetProduct ? [createUnavailableLine(item), createLine(targetProduct)] : [createUnavailableLine(item)];
    case MatchTypes.unavailable:
      // The patient hasn't ordered an item that the pharmacist has added, so show the pharmacist's product.
      return [createUnavailableLine(isAddedByPharmacist ? suppliedProduct : item)];
    default:
      return [createLine(item)];
  }
}

const groupHeadings = {
  other: 'Other Items Added',
  discounted: 'Discounted Items (Senior Citizen/PWD)',
  regular: 'Non-discounted Items',
};

type Group = keyof typeof groupHeadings;

function getGroup({ name, remarks, matchType, targetProduct }: OrderedItem): Group {
  // The patient typed this item in the order form, and the pharmacist hasn't checked it yet.
  const isTypedText = !!name && !!remarks && !matchType;
  if (isTypedText) return 'other';
  return targetProduct?.discountedSeniorPWD ? 'discounted' : 'regular';
}

/** Creates the lines for the items, and groups them. Empty groups are omitted. */
export function groupLines(items: OrderedItem[]): { heading: string; lines: Line[] }[] {
  const groups = Object.entries(groupHeadings).map(([group, heading]) => {
    const groupItems = items.filter((item) => getGroup(item) === group);
    return { heading, lines: groupItems.flatMap(createLines) };
  });
  return groups.filter(({ lines }) => lines.length > 0);
}

/**
 * Returns the amounts of an order. Until the pharmacist has sent the bill, `isPriced` is false, and the subtotal is
 * estimated from the prices of the items.
 */
export function calculateAmounts(order: OrderRecord, prescriptions: OrderPrescription[]) {
  const { deliveryfee = 0, fees = 0, salesdiscount = 0, vatdiscount = 0 } = order;
  const prescribedItems = prescriptions.flatMap(({ orderData = [] }) => orderData);
  const items = [...(order.orderData ?? []), ...prescribedItems];
  const availableItems = items.filter(({ matchType }) => matchType !== MatchTypes.unavailable);
  // After the pharmacist has checked an item, `targetProduct` is the product that the pharmacy supplies.
  const suppliedProducts = availableItems.map((item) => (item.matchType && item.targetProduct) || item);
  const subtotal = order.subtotal || sumPrices(suppliedProducts);
  const serviceFees = deliveryfee + fees;
  const discount = -Math.abs(salesdiscount + vatdiscount);
  const sum = order.amount || subtotal + serviceFees + discount;

  // Until the pharmacist has checked an item, the prices of the medicines can be missing. The sum then consists of only
  // the service fees, minus the discount. Don't show such a sum as the total.
  const hasCheckedItems = items.some(({ matchType }) => matchType);
  const areItemPricesMissing = !hasCheckedItems && !subtotal;
  const hasOnlyFees = areItemPricesMissing && sum <= serviceFees;
  if (hasOnlyFees) return { isPriced: false, subtotal, serviceFees, discount, total: 0 };

  const isPriced = !!(order.amount || order.subtotal);
  return { isPriced, subtotal, serviceFees, discount, total: sum };
}
