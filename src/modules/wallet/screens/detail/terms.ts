import { expiryText } from '../../cards/cardTexts';
import { type RedeemableType, RedeemableTypes } from '../../constants';
import type { WalletRedeemable } from '../../replies';

/** The link, where there is one, stands between its two texts. */
export type Term = { title: string; description: string; link?: { value: string; after: string } };

export const RedeemableTypeTitle = { giftcard: 'My Gift Cards', coupon: 'My Coupons', reward: 'My Rewards' };

const TransactionTypesStrings: Record<string, string> = {
  bookingrequest: 'booking through the Tessaline website',
  bookingrequest_app: 'booking through the Tessaline app',
  ondemand: 'on-demand consultations',
  pharmacycheckout: 'VX pharmacy',
  homeservicelabs: 'Home Service Labs',
};

const fee = { title: 'Fee', description: 'No processing fee' };
const noRefund = { title: 'Refund', description: 'Non-refundable' };
const refund = {
  title: 'Refund',
  description: 'You may request a refund ',
  link: { value: 'here', after: '. Refund times may vary depending on the issuing bank or payment method used.' },
};

export function getTermsOfUseData(type: RedeemableType, item?: WalletRedeemable): Term[] {
  const types: string[] = item?.match_criteria?.txn_types ?? [];
  const usage = { title: 'Usage', description: types.map((each) => TransactionTypesStrings[each]).join(', ') };
  const expiry = { title: 'Expiry', description: expiryText(item?.match_criteria?.txn_validity_date_end) };

  if (type === RedeemableTypes.Reward) {
    return [{ title: 'Usage', description: 'Exchange points for Gift Cards and Vouchers!' }, expiry, fee, noRefund];
  }
  if (type === RedeemableTypes.GiftCard) {
    return [...(types.length ? [usage] : []), expiry, fee, item?.refundable ? refund : noRefund];
  }
  return [
    { title: 'Where it can be used', description: 'Can be used for any online/offline consultations' },
    expiry,
    usage,
    { title: 'Min Order Value', description: 'None' },
    { title: 'Max Discount', description: 'None' },
    {
      title: 'Platform Fees',
      description: 'Discount applicable to consultation fee only. Platform fees are calculated separately. ',
    },
  ];
}
