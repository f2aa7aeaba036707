import { PartnerCodes } from '@/modules/orders/partners/constants';
import type { OrderRecord } from '@/modules/orders/schemas';
import { Language } from '@/texts/Language';

export function getOrderTitle(order?: Pick<OrderRecord, 'orderrefno' | 'orderid' | 'partnercode'>): string {
  if (!order) return '';
  const strings = [order.orderrefno || order.orderid];
  const labBookingTitle = Language.get('txt839__stringOnly', { strings });
  const orderTitle = Language.get('txt190__stringOnly', { strings });
  return order.partnercode === PartnerCodes.vxhomeservicelabs ? labBookingTitle : orderTitle;
}
