import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { STATUS_CODES } from './constants';
import { checkRedeemableMatchCriteria, isCouponActive, isGiftCard, isGiftCardActive } from './redeemables';
import { addCouponToWallet, addGiftCardToWallet, getAllCoupons, getAllGiftCards, refundRequest } from './service';

const getCodes = (items: { redeem_code: string }[]) => items.map(({ redeem_code }) => redeem_code);
const getStoredCouponCodes = () => getCodes(store.getState().Wallet.coupons);

it('fetches all pages, even if two callers fetch them at the same time or a code is added', async () => {
  const { accountid } = await signIn();
  // The sample wallet has 6 coupons. With 14 more, there are two full pages.
  for (let count = 0; count < 14; count += 1) await sandbox.post(`/wallets/${accountid}/coupons`, { pesos: 10 });
  const [coupons, couponsOfSecondCaller] = await Promise.all([getAllCoupons(), getAllCoupons()]);
  expect([coupons.length, couponsOfSecondCaller.length]).toEqual([20, 20]);

  expect(await addCouponToWallet('WELCOME50')).toBe(STATUS_CODES.Successful);
  // The typed text must not add another parameter to the URL.
  expect(await addCouponToWallet('x&redeem_code=LABS15')).toBe(STATUS_CODES.RedeemCodeDoesNotExist);
  expect(getStoredCouponCodes()).toEqual(['WELCOME50', ...getCodes(coupons)]);
});

it.each([[{ result: -9, coupons: [] }], [{ result: 0 }], ['<html>']])(
  'keeps the stored coupons if the back end responds with %j',
  async (body) => {
    await signIn();
    const previousCodes = getCodes(await getAllCoupons());
    await sandbox.addFault({ path: '/api/wallet/coupons', status: 200, body });
    await expect(getAllCoupons()).rejects.toThrow('Could not fetch coupons. Please try again.');
    expect(getStoredCouponCodes()).toEqual(previousCodes);
  },
);

it('keeps a gift card that was added while a fetch of the list was in flight', async () => {
  await signIn();
  const path = '/api/wallet/giftcards';
  const previousGiftCards = await getAllGiftCards();
  const outdatedResponse = { result: 0, giftcards: previousGiftCards };
  await sandbox.addFault({ path, status: 200, body: outdatedResponse, delay: 500 });
  const countRequests = async () => (await sandbox.getRequests(path)).length;
  const previousCount = await countRequests();
  const slowFetch = getAllGiftCards();
  await waitFor(async () => expect(await countRequests()).toBe(previousCount + 1));
  await addGiftCardToWallet('GIFT250');
  expect(getCodes(await slowFetch)).toContain('GIFT250');
  expect(getCodes(store.getState().Wallet.giftcards)).toContain('GIFT250');
});

it('finds an added gift card in the wallet if the response was lost', async () => {
  await signIn();
  await sandbox.addFault({ path: '/api/wallet/giftcards', status: 'lost' });
  expect(await addGiftCardToWallet('GIFT250')).toBe(STATUS_CODES.Successful);
  expect(getCodes(store.getState().Wallet.giftcards)).toContain('GIFT250');
});

it('finds the active coupons and gift cards, and the coupons for a type of bill', async () => {
  await signIn();
  const coupons = await getAllCoupons();
  const giftCards = await getAllGiftCards();
  const pharmacyCoupons = coupons.filter((coupon) => checkRedeemableMatchCriteria(coupon, 'pharmacycheckout'));
  expect(getCodes(pharmacyCoupons.filter(isCouponActive))).toEqual(['CONSULT100', 'MEDS75']);
  expect(getCodes(giftCards.filter(isGiftCardActive))).toEqual(['GC7K2M1000', 'GC4T9B0300']);
  expect([coupons.some(isGiftCard), giftCards.every(isGiftCard)]).toEqual([false, true]);
  const giftCardOnBill = { redeem_code: 'GC4T9B0300', discount_type: 'gc' };
  expect(isGiftCard(giftCardOnBill)).toBe(true);
});

it('throws an error if a refund is rejected, and does not log the code of the gift card', async () => {
  await signIn();
  expect(await refundRequest('GC7K2M1000')).toMatchObject({ status: 'refunded' });
  await expect(refundRequest('GC4T9B0300')).rejects.toThrow('Could not request for refund. Please try again.');

  const getCrashReports = async () => JSON.stringify(await sandbox.get('/insight'));
  await waitFor(async () => expect(await getCrashReports()).toContain('/wallet/giftcards/CODE/refund'));
  expect(await getCrashReports()).not.toContain('GC4T9B0300');
});
