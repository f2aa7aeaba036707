import { formatMoney } from '@/core/money';
import { namesCombinerArgs } from '@/core/text';
import { sumPrices } from '@/modules/orders/basket/prices';
import type { OrderedItem, OrderPrescription, OrderRecord } from '@/modules/orders/schemas';

export type Line = { quantity?: number; name: string; price: string; isStruck?: boolean };

const MatchTypes = {
  matched: 'matched',
  replaced: 'replaced',
  unavailable: 'unavailable',
  added: 'added',
  addedReplaced: 'added_replaced',
};

function lineOf(item: OrderedItem, isStruck = false): Line {
  const { quantity, name: typed, brandname, genericname, formname, dosage, newdosage, unitPrice, remarks } = item;
  const price = unitPrice && quantity ? formatMoney(unitPrice * quantity) : 'TBD';
  const product = namesCombinerArgs(brandname, genericname, formname, dosage || newdosage);
  // A line that was typed in has nothing but its name and, in the order form, a remark that tells how much of it.
  const words = product || [typed, remarks].filter(Boolean).join(' - ');
  return {
    quantity: product || !remarks ? quantity : undefined,
    name: words,
    price: isStruck ? 'Unavailable' : price,
    isStruck,
  };
}

/** What the pharmacist made of an item. */
export function linesOf(item: OrderedItem): Line[] {
  const target = item.targetProduct ?? item;
  switch (item.matchType) {
    case MatchTypes.matched:
    case MatchTypes.added:
      return [lineOf(target)];
    case MatchTypes.replaced:
    case MatchTypes.addedReplaced:
      return [lineOf(item, true), ...(item.targetProduct ? [lineOf(target)] : [])];
    case MatchTypes.unavailable:
      return [lineOf(item.isAdded ? target : item, true)];
    default:
      return [lineOf(item)];
  }
}

const headings = ['Other Items Added', 'Discounted Items (Senior Citizen/PWD)', 'Non-discounted Items'];

function groupOf({ name, remarks, matchType, targetProduct }: OrderedItem) {
  // The order form's items are words alone until the pharmacist has looked for them.
  if (name && remarks && !matchType) return 0;
  return targetProduct?.discountedSeniorPWD ? 1 : 2;
}

export const groupsOf = (items: OrderedItem[]) =>
  headings
    .map((heading, group) => ({ heading, lines: items.filter((item) => groupOf(item) === group).flatMap(linesOf) }))
    .filter(({ lines }) => lines.length);

/** Until the bill comes, the items' own prices stand in for a missing amount. */
export function amountsOf(order: OrderRecord, prescriptions: OrderPrescription[]) {
  const { deliveryfee = 0, fees = 0, salesdiscount = 0, vatdiscount = 0 } = order;
  const items = [...(order.orderData ?? []), ...prescriptions.flatMap(({ orderData = [] }) => orderData)];
  const isMatched = items.some(({ matchType }) => matchType);
  const supplied = items.filter(({ matchType }) => matchType !== MatchTypes.unavailable);
  const estimate = sumPrices(supplied.map((item) => (item.matchType && item.targetProduct) || item));
  const subtotal = order.subtotal || estimate;
  const serviceFees = deliveryfee + fees;
  const discount = -Math.abs(salesdiscount + vatdiscount);
  const sum = order.amount || subtotal + serviceFees + discount;
  // Medicines whose price is still open don't cost their delivery alone.
  const isOpen = !isMatched && !subtotal && sum <= serviceFees;
  const total = isOpen ? 0 : sum;
  const isPriced = !isOpen && !!(order.amount || order.subtotal);
  return { isPriced, subtotal, serviceFees, discount, total };
}
