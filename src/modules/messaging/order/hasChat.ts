import { PartnerCodesConfig } from '@/modules/orders/partners/constants';

/** Whether the order has a chat. That depends on the partner, because not all partners can answer messages. */
export const hasChat = ({ partnercode = '' }: { partnercode?: string }): boolean =>
  Boolean(PartnerCodesConfig[partnercode]?.canMessage);
