/*
 * Checks the validity lines and the gift card status texts, including the order in which the rules
 * apply and the texts for missing dates.
 */
import { getGiftCardStatusText, getValidityLines } from './cardTexts';

/**
 * This is midnight on March 4 in the Philippines, which is 8 hours ahead of UTC. A text formatted
 * in UTC would say March 3 and fail the tests.
 */
const pastDate = '2020-03-03T16:00:00.000Z';
const futureDate = '2099-01-01T00:00:00.000Z';

// The second row has both dates in the past, which proves that expiry wins over use.
it.each([
  [{ isActive: true, expiryDate: pastDate }, 'Expiry: Mar 4, 2020'],
  [{ expiryDate: pastDate, lastUsedDate: '2020-01-01' }, 'Expired at: Mar 4, 2020'],
  [{ expiryDate: futureDate, lastUsedDate: pastDate }, 'Used on: Mar 4, 2020'],
  [{ isActive: false }, 'Valid Until: No Expiry'],
])('shows until when a card is valid, or since when it is not: %j', (card, text) => {
  expect(getValidityLines(card).join(' ')).toBe(text);
});

it.each([
  [
    { status: 'voided', refunded_on: pastDate, src_txn_scheme: 'gcash', src_txn_acct_no: '1234' },
    '₱500.00 Refunded Mar 4, 2020 to gcash 1234',
  ],
  [{ status: 'refunded' }, '₱500.00 Refunded'],
  [{ status: 'redeemed', used_on: pastDate }, 'Redeemed on Mar 4, 2020'],
  [{ status: 'redeemed' }, 'Redeemed'],
  [
    { status: 'available', match_criteria: { txn_types: [], txn_validity_date_end: pastDate } },
    'Expired on Mar 4, 2020',
  ],
])('shows why a gift card can no longer be used: %j', (cardFields, text) => {
  // The fields of the row come last, so they can replace the defaults.
  const card = { redeem_code: 'X', wallet_id: 'w', usage: { discount_fixed: 500 }, ...cardFields };
  expect(getGiftCardStatusText(card)).toBe(text);
});
