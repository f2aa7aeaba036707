import { instantNow } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { formatMoney } from '@/core/money';
import { namesCombinerArgs as joined } from '@/core/text';

import { GiftCardStatuses } from '../constants';
import type { WalletRedeemable } from '../replies';

export const dayText = (time?: string) => toPhil(time, dateFormatShortMonth);
export const expiryText = (end?: string) => (end ? dayText(end) || '--' : 'No Expiry');

const isPast = (time?: string) => !!time && instantNow().isAfter(toInstant(time));

export type Validity = { isActive?: boolean; expiryDate?: string; lastUsedDate?: string };

/** The two lines of a card's stub. */
export function stubLines({ isActive, expiryDate, lastUsedDate }: Validity): [label: string, date: string] {
  if (isActive) return ['Expiry:', expiryText(expiryDate)];
  if (isPast(expiryDate)) return ['Expired at:', expiryText(expiryDate)];
  if (isPast(lastUsedDate)) return ['Used on:', dayText(lastUsedDate)];
  return ['Valid Until:', expiryText(expiryDate)];
}

const dated = (label: string, time?: string) => (dayText(time) ? `${label} on ${dayText(time)}` : label);

/** What became of a gift card that can't be used. */
export function statusLine(card: WalletRedeemable): string {
  const { Refunded, Voided, Redeemed, Preredeemed } = GiftCardStatuses;
  const { status, src_txn_scheme: method } = card;
  if (status === Redeemed) return dated('Redeemed', card.used_on);
  if (status === Preredeemed) return dated('Pre-redeemed', card.used_on);
  if (status !== Refunded && status !== Voided) return dated('Expired', card.match_criteria?.txn_validity_date_end);
  const amount = formatMoney(card.usage?.discount_fixed);
  return joined(amount, 'Refunded', dayText(card.refunded_on), method && 'to', method, card.src_txn_acct_no);
}
