import { PartnerCodesConfig } from '@/modules/orders/partners/constants';

/** Whether the order has a chat. Some partners (pharmacies or laboratories) can't answer messages. */
export const hasChat = ({ partnercode = '' }: { partnercode?: string }): boolean =>
  Boolean(PartnerCodesConfig[partnercode]?.canMessage);
