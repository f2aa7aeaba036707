import { formatMoney } from '@/core/money';
import { namesCombinerArgs } from '@/core/text';
import { sumPrices } from '@/modules/orders/basket/prices';
import type { OrderedItem, OrderPrescription, OrderRecord } from '@/modules/orders/schemas';

/** A line of the order summary, with one product. */
export type SummaryLine = { quantity?: number; name: string; price: string; isCrossedOut?: boolean };

/** What the pharmacist decided about an item. */
const MatchTypes = {
  matched: 'matched',
  replaced: 'replaced',
  unavailable: 'unavailable',
  added: 'added',
  addedReplaced: 'added_replaced',
};

function createProductLine(item: OrderedItem): SummaryLine {
  const { quantity, name, brandname, genericname, formname, dosage, newdosage, unitPrice, remarks } = item;
  const price = unitPrice && quantity ? formatMoney(unitPrice * quantity) : 'TBD';
  const productName = namesCombinerArgs(brandname, genericname, formname, dosage || newdosage);
  if (productName) return { quantity, name: productName, price, isCrossedOut: false };
  // The patient typed the name of this item. If the item comes from the order form, the remarks already contain the
  // quantity.
  const typedText = [name, remarks].filter(Boolean).join(' - ');
  return { quantity: remarks ? undefined : quantity, name: typedText, price, isCrossedOut: false };
}

const createUnavailableLine = (item: OrderedItem): SummaryLine => ({
  ...createProductLine(item),
  price: 'Unavailable',
  isCrossedOut: true,
});

/**
 * Returns two lines if the pharmacist has replaced the product: the ordered product, crossed out, and the new product.
 */
export function createItemLines(item: OrderedItem): SummaryLine[] {
  const { matchType, targetProduct, isAdded: isAddedByPharmacist } = item;
  const suppliedProduct = targetProduct ?? item;
  switch (matchType) {
    case MatchTypes.matched:
    case MatchTypes.added:
      return [createProductLine(suppliedProduct)];
    case MatchTypes.replaced:
    case MatchTypes.addedReplaced: {
      const orderedLine = createUnavailableLine(item);
      return targetProduct ? [orderedLine, createProductLine(targetProduct)] : [orderedLine];
    }
    case MatchTypes.unavailable: {
      // If the pharmacist has added the item, there is no ordered product, so show the pharmacist's product.
      const unavailableProduct = isAddedByPharmacist ? suppliedProduct : item;
      return [createUnavailableLine(unavailableProduct)];
    }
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

/** Groups the lines by the headings in `groupHeadings`, without empty groups. */
export function createGroupedLines(items: OrderedItem[]): { heading: string; lines: SummaryLine[] }[] {
  const groups = Object.entries(groupHeadings).map(([group, heading]) => {
    const groupItems = items.filter((item) => getGroup(item) === group);
    return { heading, lines: groupItems.flatMap(createItemLines) };
  });
  return groups.filter(({ lines }) => lines.length > 0);
}

/**
 * Returns the amounts of an order. Until the pharmacist has sent the bill, `isPriced` is false and the subtotal is an
 * estimate.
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
  const total = order.amount || subtotal + serviceFees + discount;

  // Don't show a total that contains only service fees, because the medicines have no prices yet.
  const hasCheckedItems = items.some(({ matchType }) => matchType);
  const areItemPricesMissing = !hasCheckedItems && !subtotal;
  const hasOnlyFees = areItemPricesMissing && total <= serviceFees;
  if (hasOnlyFees) return { isPriced: false, subtotal, serviceFees, discount, total: 0 };

  const hasBill = !!(order.amount || order.subtotal);
  return { isPriced: hasBill, subtotal, serviceFees, discount, total };
}
