import { PartnerCodes } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { Language } from '@/texts/Language';

/** What an order's chat is called. */
export function getOrderTitle(order?: Pick<OrderRecord, 'orderrefno' | 'orderid' | 'partnercode'>): string {
  if (!order) return '';
  const isLab = order.partnercode === PartnerCodes.vxhomeservicelabs;
  return Language.get(isLab ? 'txt839__stringOnly' : 'txt190__stringOnly', {
    strings: [order.orderrefno || order.orderid],
  });
}
