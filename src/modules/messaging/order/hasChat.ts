import { PartnerCodesConfig } from '@/modules/orders/partners/constants';

/** Only some partners answer in an order's chat. The others' orders have none, in the inbox either. */
export const hasChat = ({ partnercode = '' }: { partnercode?: string }): boolean =>
  Boolean(PartnerCodesConfig[partnercode]?.canMessage);
