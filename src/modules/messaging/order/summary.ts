import type { Infer } from '@/core/schemas/schema';

import type { orderSummarySchema } from './messageSchemas';

export const summaryIntro = 'Hi, this is the Tessaline Pharmacy. This is to confirm your order for:';

type OrderSummary = Infer<typeof orderSummarySchema>;

/** Returns the ordered items, each with its quantity in the name. Skips items whose quantity or price is 0. */
export function getOrderedItems({ orderitems }: OrderSummary) {
  const items = orderitems.map((item, index) => ({
    key: `${index}_${item.medicineId}`,
    name: `${getProductName(item)} #${item.quantity}`,
    // If the unit price is missing, `price` is NaN. The subtotal is then NaN too, and is shown as missing.
    price: item.quantity && item.quantity * (item.unitPrice ?? Number.NaN),
  }));
  return items.filter(({ price }) => price !== 0);
}

function getProductName({ productName, brandname, genericname }: OrderSummary['orderitems'][number]): string {
  if (productName) return productName;
  return brandname && genericname ? `${brandname} (${genericname})` : '';
}
