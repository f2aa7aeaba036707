import { formatExpiryDate } from '../../cards/cardTexts';
import { type RedeemableType, RedeemableTypes } from '../../constants';
import type { WalletRedeemable } from '../../schemas';

export type Term = {
  title: string;
  description: string;
  /** The patient sees `description`, then `label` as a link to request a refund, and then `textAfter`. */
  refundLink?: { label: string; textAfter: string };
};

export const RedeemableTypeTitle = { giftcard: 'My Gift Cards', coupon: 'My Coupons', reward: 'My Rewards' };

/** The names of the bill types, as the patient sees them. */
const TransactionTypesStrings: Record<string, string> = {
  bookingrequest: 'booking through the Tessaline website',
  bookingrequest_app: 'booking through the Tessaline app',
  ondemand: 'on-demand consultations',
  pharmacycheckout: 'VX pharmacy',
  homeservicelabs: 'Home Service Labs',
};

const feeTerm = { title: 'Fee', description: 'No processing fee' };
const nonRefundableTerm = { title: 'Refund', description: 'Non-refundable' };
const refundableTerm = {
  title: 'Refund',
  description: 'You may request a refund ',
  refundLink: {
    label: 'here',
    textAfter: '. Refund times may vary depending on the issuing bank or payment method used.',
  },
};

export function getTermsOfUseData(type: RedeemableType, item?: WalletRedeemable): Term[] {
  // Rewards have no `item`, so this is "No Expiry" for them.
  const expiryDate = formatExpiryDate(item?.match_criteria?.txn_validity_date_end);
  const expiryTerm = { title: 'Expiry', description: expiryDate };
  if (type === RedeemableTypes.Reward) {
    const usageTerm = { title: 'Usage', description: 'Exchange points for Gift Cards and Vouchers!' };
    return [usageTerm, expiryTerm, feeTerm, nonRefundableTerm];
  }

  const billTypes: string[] = item?.match_criteria?.txn_types ?? [];
  const billTypeNames = billTypes.map((billType) => TransactionTypesStrings[billType]).join(', ');
  const billTypesTerm = { title: 'Usage', description: billTypeNames };
  if (type === RedeemableTypes.GiftCard) {
    const refundTerm = item?.refundable ? refundableTerm : nonRefundableTerm;
    const terms = [expiryTerm, feeTerm, refundTerm];
    return billTypes.length ? [billTypesTerm, ...terms] : terms;
  }
  const couponTerms = [
    { title: 'Where it can be used', description: 'Can be used for any online/offline consultations' },
    expiryTerm,
    billTypesTerm,
    { title: 'Min Order Value', description: 'None' },
    { title: 'Max Discount', description: 'None' },
    {
      title: 'Platform Fees',
      description: 'Discount applicable to consultation fee only. Platform fees are calculated separately. ',
    },
  ];
  return couponTerms;
}
