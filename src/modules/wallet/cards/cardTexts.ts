/*
 * Builds the date and status texts of the wallet cards. `getValidityLines` serves cards in the
 * coupon form, and `getGiftCardStatusText` explains an unusable gift card. Both get their dates
 * from `formatShortDate`, which uses Philippine time.
 */
import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { formatMoney } from '@/core/money';
import { namesCombinerArgs as joinWords } from '@/core/text';

import { GiftCardStatuses } from '../constants';
import type { WalletRedeemable } from '../schemas';

export const formatShortDate = (date?: string) => toPhil(date, dateFormatShortMonth);
/**
 * A missing date means "No Expiry", while a date that formats to an empty text gives "--".
 */
export const formatExpiryDate = (date?: string) => (date ? formatShortDate(date) || '--' : 'No Expiry');

/**
 * A missing date does not count as past, so a card without an expiry date is not called expired.
 */
const isInPast = (date?: string) => !!date && getCurrentTime().isAfter(toInstant(date));

export type CardValidity = { isActive?: boolean; expiryDate?: string; lastUsedDate?: string };

/** Returns two lines about the validity of a card, such as "Expiry:" and "Mar 4, 2024". */
export function getValidityLines({ isActive, expiryDate, lastUsedDate }: CardValidity): [label: string, date: string] {
  // This check comes first, so an active card keeps the label "Expiry:" even if its date has
  // passed.
  if (isActive) return ['Expiry:', formatExpiryDate(expiryDate)];
  // Expiry goes before use: a card that was used and has since expired shows "Expired at:".
  if (isInPast(expiryDate)) return ['Expired at:', formatExpiryDate(expiryDate)];
  if (isInPast(lastUsedDate)) return ['Used on:', formatShortDate(lastUsedDate)];
  return ['Valid Until:', formatExpiryDate(expiryDate)];
}

function appendDate(label: string, date?: string): string {
  const formattedDate = formatShortDate(date);
  // Without a usable date the label stands alone, so that no text ends in "on".
  return formattedDate ? `${label} on ${formattedDate}` : label;
}

/** Returns a text such as "₱500.00 Refunded Mar 4, 2020 to gcash 1234". `joinWords` skips missing parts. */
function getRefundText(card: WalletRedeemable): string {
  const { src_txn_scheme: paymentMethod, src_txn_acct_no: accountNumber } = card;
  const amount = formatMoney(card.usage?.discount_fixed);
  const refundDate = formatShortDate(card.refunded_on);
  // The word "to" depends on the payment method, so a refund without one reads "₱500.00 Refunded".
  return joinWords(amount, 'Refunded', refundDate, paymentMethod && 'to', paymentMethod, accountNumber);
}

/** Describes why a gift card can no longer be used. */
export function getGiftCardStatusText(card: WalletRedeemable): string {
  switch (card.status) {
    case GiftCardStatuses.Redeemed:
      return appendDate('Redeemed', card.used_on);
    case GiftCardStatuses.Preredeemed:
      return appendDate('Pre-redeemed', card.used_on);
    case GiftCardStatuses.Refunded:
    case GiftCardStatuses.Voided:
      return getRefundText(card);
    // Every other status lands here, even "available", so call this only for cards that can't be
    // used.
    default:
      return appendDate('Expired', card.match_criteria?.txn_validity_date_end);
  }
}
