import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { STATUS_CODES } from './constants';
import { checkRedeemableMatchCriteria, isCouponActive, isGiftCard, isGiftCardActive } from './redeemables';
import { addCouponToWallet, addGiftCardToWallet, getAllCoupons, getAllGiftCards, refundRequest } from './service';

const codesOf = (items: { redeem_code: string }[]) => items.map(({ redeem_code }) => redeem_code);
const stored = () => codesOf(store.getState().Wallet.coupons);

it('reads every page, for two callers at once and after a code was added', async () => {
  const { accountid } = await signIn();
  for (let count = 0; count < 14; count += 1) await control.post(`/wallets/${accountid}/coupons`, { pesos: 10 });
  const lists = await Promise.all([getAllCoupons(), getAllCoupons()]);
  expect(lists.map(({ length }) => length)).toEqual([20, 20]);

  expect(await addCouponToWallet('WELCOME50')).toBe(STATUS_CODES.Successful);
  expect(await addCouponToWallet('x&redeem_code=LABS15')).toBe(STATUS_CODES.RedeemCodeDoesNotExist);
  expect(stored()).toEqual(['WELCOME50', ...codesOf(lists[0])]);
});

it.each([[{ result: -9, coupons: [] }], [{ result: 0 }], ['<html>']])('keeps its coupons after %j', async (body) => {
  await signIn();
  const before = codesOf(await getAllCoupons());
  await control.fault({ path: '/api/wallet/coupons', status: 200, body });
  await expect(getAllCoupons()).rejects.toThrow('Could not fetch coupons. Please try again.');
  expect(stored()).toEqual(before);
});

it('keeps a gift card that was added while an older list was on its way', async () => {
  await signIn();
  const path = '/api/wallet/giftcards';
  const giftcards = await getAllGiftCards();
  await control.fault({ path, status: 200, body: { result: 0, giftcards }, delay: 500 });
  const reads = async () => (await control.calls(path)).length;
  const before = await reads();
  const older = getAllGiftCards();
  await waitFor(async () => expect(await reads()).toBe(before + 1));
  await addGiftCardToWallet('GIFT250');
  expect(codesOf(await older)).toContain('GIFT250');
  expect(codesOf(store.getState().Wallet.giftcards)).toContain('GIFT250');
});

it('finds a gift card in the wallet although the answer to its code was lost', async () => {
  await signIn();
  await control.fault({ path: '/api/wallet/giftcards', status: 'lost' });
  expect(await addGiftCardToWallet('GIFT250')).toBe(STATUS_CODES.Successful);
  expect(codesOf(store.getState().Wallet.giftcards)).toContain('GIFT250');
});

it('tells what can be used, and for which bill', async () => {
  await signIn();
  const [coupons, cards] = [await getAllCoupons(), await getAllGiftCards()];
  const forPharmacy = coupons.filter((coupon) => checkRedeemableMatchCriteria(coupon, 'pharmacycheckout'));
  expect(codesOf(forPharmacy.filter(isCouponActive))).toEqual(['CONSULT100', 'MEDS75']);
  expect(codesOf(cards.filter(isGiftCardActive))).toEqual(['GC7K2M1000', 'GC4T9B0300']);
  expect([coupons.some(isGiftCard), cards.every(isGiftCard)]).toEqual([false, true]);
  expect(isGiftCard({ redeem_code: 'on a bill', discount_type: 'gc' })).toBe(true);
});

it('takes a refused refund for a failure, and keeps the code out of its report', async () => {
  await signIn();
  expect(await refundRequest('GC7K2M1000')).toMatchObject({ status: 'refunded' });
  await expect(refundRequest('GC4T9B0300')).rejects.toThrow('Could not request for refund. Please try again.');

  const reports = async () => JSON.stringify(await control.get('/insight'));
  await waitFor(async () => expect(await reports()).toContain('/wallet/giftcards/CODE/refund'));
  expect(await reports()).not.toContain('GC4T9B0300');
});
