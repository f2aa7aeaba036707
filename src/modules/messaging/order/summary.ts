import type { Infer } from '@/core/schemas/schema';

import type { summaryPayload } from './payloads';

export const summaryIntro = 'Hi, this is the Tessaline Pharmacy. This is to confirm your order for:';

/** What was ordered. */
export const linesOf = ({ orderitems }: Infer<typeof summaryPayload>) =>
  orderitems
    .map(({ productName, brandname, genericname, quantity, unitPrice, medicineId }, at) => ({
      key: `${at}_${medicineId}`,
      name: `${productName || (brandname && genericname ? `${brandname} (${genericname})` : '')} #${quantity}`,
      // Not a number where the price didn't come, and neither is the subtotal then.
      price: quantity && quantity * (unitPrice ?? Number.NaN),
    }))
    .filter(({ price }) => price !== 0);
