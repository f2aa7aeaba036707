import type { Infer } from '@/core/schemas/schema';

import type { orderSummarySchema } from './messageSchemas';

export const summaryIntro = 'Hi, this is the Tessaline Pharmacy. This is to confirm your order for:';

type OrderSummary = Infer<typeof orderSummarySchema>;
type OrderedItem = OrderSummary['orderitems'][number];

/**
 * Returns the name of each ordered item with its quantity, and the price for this quantity. Skips items whose price is
 * 0, for example because their quantity is 0.
 */
export function getOrderedItems({ orderitems }: OrderSummary) {
  const items = orderitems.map((item, index) => ({
    key: `${index}_${item.medicineId}`,
    name: `${getProductName(item)} #${item.quantity}`,
    price: getItemPrice(item),
  }));
  return items.filter(({ price }) => price !== 0);
}

function getItemPrice({ quantity, unitPrice }: OrderedItem): number {
  if (quantity === 0) return 0;
  // If the unit price is missing, the price is NaN. The subtotal is then NaN too, and is shown as missing.
  return quantity * (unitPrice ?? Number.NaN);
}

function getProductName({ productName, brandname, genericname }: OrderedItem): string {
  if (productName) return productName;
  return brandname && genericname ? `${brandname} (${genericname})` : '';
}
