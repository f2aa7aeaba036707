import type { Infer } from '@/core/schemas/schema';

import type { orderSummarySchema } from './messageSchemas';

export const summaryIntro = 'Hi, this is the Tessaline Pharmacy. This is to confirm your order for:';

/** What was ordered. */
export const getOrderedItems = ({ orderitems }: Infer<typeof orderSummarySchema>) =>
  orderitems
    .map(({ productName, brandname, genericname, quantity, unitPrice, medicineId }, at) => ({
      key: `${at}_${medicineId}`,
      name: `${productName || (brandname && genericname ? `${brandname} (${genericname})` : '')} #${quantity}`,
      // Not a number where the price didn't come, and neither is the subtotal then.
      price: quantity && quantity * (unitPrice ?? Number.NaN),
    }))
    .filter(({ price }) => price !== 0);
