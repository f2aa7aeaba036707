import { statusLine, stubLines } from './cardTexts';

const [past, future] = ['2020-03-03T16:00:00.000Z', '2099-01-01T00:00:00.000Z'];

it.each([
  [{ isActive: true, expiryDate: past }, 'Expiry: Mar 4, 2020'],
  [{ expiryDate: past, lastUsedDate: '2020-01-01' }, 'Expired at: Mar 4, 2020'],
  [{ expiryDate: future, lastUsedDate: past }, 'Used on: Mar 4, 2020'],
  [{ isActive: false }, 'Valid Until: No Expiry'],
])('labels a stub: %j', (card, text) => expect(stubLines(card).join(' ')).toBe(text));

it.each([
  [
    { status: 'voided', refunded_on: past, src_txn_scheme: 'gcash', src_txn_acct_no: '1234' },
    '₱500.00 Refunded Mar 4, 2020 to gcash 1234',
  ],
  [{ status: 'refunded' }, '₱500.00 Refunded'],
  [{ status: 'redeemed', used_on: past }, 'Redeemed on Mar 4, 2020'],
  [{ status: 'redeemed' }, 'Redeemed'],
  [{ status: 'available', match_criteria: { txn_types: [], txn_validity_date_end: past } }, 'Expired on Mar 4, 2020'],
])('tells what became of a gift card: %j', (card, line) => {
  expect(statusLine({ redeem_code: 'X', wallet_id: 'w', usage: { discount_fixed: 500 }, ...card })).toBe(line);
});
