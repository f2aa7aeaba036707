import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { STATUS_CODES } from './constants';
import { checkRedeemableMatchCriteria, isCouponActive, isGiftCard, isGiftCardActive } from './redeemables';
import { addCouponToWallet, addGiftCardToWallet, getAllCoupons, getAllGiftCards, refundRequest } from './service';

const getCodes = (items: { redeem_code: string }[]) => items.map(({ redeem_code }) => redeem_code);
const getStoredCouponCodes = () => getCodes(store.getState().Wallet.coupons);

it('fetches all pages, also for two concurrent calls and after adding a code', async () => {
  const { accountid } = await signIn();
  for (let count = 0; count < 14; count += 1) await control.post(`/wallets/${accountid}/coupons`, { pesos: 10 });
  const [coupons, sameCoupons] = await Promise.all([getAllCoupons(), getAllCoupons()]);
  expect([coupons.length, sameCoupons.length]).toEqual([20, 20]);

  expect(await addCouponToWallet('WELCOME50')).toBe(STATUS_CODES.Successful);
  expect(await addCouponToWallet('x&redeem_code=LABS15')).toBe(STATUS_CODES.RedeemCodeDoesNotExist);
  expect(getStoredCouponCodes()).toEqual(['WELCOME50', ...getCodes(coupons)]);
});

it.each([[{ result: -9, coupons: [] }], [{ result: 0 }], ['<html>']])(
  'keeps stored coupons after the response %j',
  async (body) => {
    await signIn();
    const previousCodes = getCodes(await getAllCoupons());
    await control.fault({ path: '/api/wallet/coupons', status: 200, body });
    await expect(getAllCoupons()).rejects.toThrow('Could not fetch coupons. Please try again.');
    expect(getStoredCouponCodes()).toEqual(previousCodes);
  },
);

it('keeps a gift card that was added while a fetch of the list was in flight', async () => {
  await signIn();
  const path = '/api/wallet/giftcards';
  const giftcards = await getAllGiftCards();
  await control.fault({ path, status: 200, body: { result: 0, giftcards }, delay: 500 });
  const countRequests = async () => (await control.calls(path)).length;
  const previousCount = await countRequests();
  const slowFetch = getAllGiftCards();
  await waitFor(async () => expect(await countRequests()).toBe(previousCount + 1));
  await addGiftCardToWallet('GIFT250');
  expect(getCodes(await slowFetch)).toContain('GIFT250');
  expect(getCodes(store.getState().Wallet.giftcards)).toContain('GIFT250');
});

it('finds an added gift card in the wallet if the response was lost', async () => {
  await signIn();
  await control.fault({ path: '/api/wallet/giftcards', status: 'lost' });
  expect(await addGiftCardToWallet('GIFT250')).toBe(STATUS_CODES.Successful);
  expect(getCodes(store.getState().Wallet.giftcards)).toContain('GIFT250');
});

it('checks which redeemables are active, and for which bill', async () => {
  await signIn();
  const coupons = await getAllCoupons();
  const giftCards = await getAllGiftCards();
  const pharmacyCoupons = coupons.filter((coupon) => checkRedeemableMatchCriteria(coupon, 'pharmacycheckout'));
  expect(getCodes(pharmacyCoupons.filter(isCouponActive))).toEqual(['CONSULT100', 'MEDS75']);
  expect(getCodes(giftCards.filter(isGiftCardActive))).toEqual(['GC7K2M1000', 'GC4T9B0300']);
  expect([coupons.some(isGiftCard), giftCards.every(isGiftCard)]).toEqual([false, true]);
  expect(isGiftCard({ redeem_code: 'on a bill', discount_type: 'gc' })).toBe(true);
});

it('throws if a refund is refused, and does not log the code', async () => {
  await signIn();
  expect(await refundRequest('GC7K2M1000')).toMatchObject({ status: 'refunded' });
  await expect(refundRequest('GC4T9B0300')).rejects.toThrow('Could not request for refund. Please try again.');

  const getLogs = async () => JSON.stringify(await control.get('/insight'));
  await waitFor(async () => expect(await getLogs()).toContain('/wallet/giftcards/CODE/refund'));
  expect(await getLogs()).not.toContain('GC4T9B0300');
});
