import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { store } from '@/core/store/store';

import { getUploadId } from '../loyalty/getUploadId';
import { ScreenNames } from '../routeNames';
import { getAllCoupons, getAllGiftCards } from '../service';
import { Wallet } from '../walletSlice';
import { getRefundString } from './detail/RefundRequest';

beforeEach(() => signIn());

const selectTab = (name: string) => userEvent.click(screen.getByRole('tab', { name }));

it.each([
  ['WELCOME50', 'Added to your wallet.', 'Welcome Coupon'],
  ['MEDS75', 'This code already exists in your wallet.', 'Free Consultation'],
  ['NOPE', /This code cannot be found/, 'Free Consultation'],
])('shows the result of adding the code %s, and previews three coupons', async (code, message, visibleCoupon) => {
  openRoute(ScreenNames.MyWallet, { selectedID: 'Coupons' });
  await screen.findByText('Consultation Coupon');
  await userEvent.type(screen.getByRole('textbox'), code);
  await press('ADD');
  await screen.findByText(message);
  expect(screen.getByText(visibleCoupon)).toBeVisible();
  expect(screen.getAllByText(/^Added on/)).toHaveLength(3);
});

it('does not say that a code is invalid if the request to add it has failed', async () => {
  openRoute(ScreenNames.MyWallet, { selectedID: 'GiftCards' });
  await screen.findByText('₱1,000 Gift Card');
  await userEvent.type(screen.getByRole('textbox'), 'GIFT250');
  await sandbox.addFault({ path: '/api/wallet/giftcards', status: 400, delay: 300 });
  await press('ADD');
  await screen.findByRole('progressbar');
  await screen.findByText('This code could not be checked. Please try again.');
  expect(screen.queryByRole('progressbar')).toBeNull();
  expect(screen.getByRole('textbox')).toHaveValue('GIFT250');
});

it('shows only one error message if there is no list yet', async () => {
  act(() => store.dispatch(Wallet.setCoupons([])));
  await sandbox.addFault({ path: '/api/wallet/coupons', status: 500 });
  openRoute(ScreenNames.MyWallet, { selectedID: 'Coupons' });
  await screen.findByText('Your coupons could not be loaded.');
  await screen.findByText('Follow-up Discount');
  expect(screen.queryByText(/^Error fetching/)).toBeNull();
});

it('shows an error if a refresh fails, and lists active and past coupons in separate tabs', async () => {
  await getAllCoupons();
  await sandbox.addFault({ path: '/api/wallet/coupons', status: 500 });
  openRoute(ScreenNames.MyWallet, { selectedID: 'Coupons' });
  await screen.findByText('Error fetching coupons. Please try again.');
  await press('View All');
  await screen.findByText('Pharmacy Coupon');
  await selectTab('Past Coupons');
  await screen.findByText('Summer Coupon');
  expect(screen.queryByRole('button', { name: /Summer Coupon|Pharmacy Coupon/ })).toBeNull();
});

it('refunds a gift card, and shows an error if the refund is rejected', async () => {
  await getAllGiftCards();
  openRoute(ScreenNames.RedeemableDetail, { type: 'giftcard', redeemCode: 'GC7K2M1000' });
  await userEvent.click(screen.getByRole('link', { name: 'here' }));
  await sandbox.addFault({ method: 'POST', path: '/api/wallet/giftcards/', status: 200, body: { result: 10 } });
  await press('Confirm');
  await screen.findByText('Error Occurred');
  await waitForRoute(ScreenNames.RedeemableDetail);

  await sandbox.addFault({ method: 'GET', path: '/api/wallet/giftcards', status: 500 });
  await press('Confirm');
  await waitForRoute(ScreenNames.GiftCardsAll, { id: 'pastgcs' });
  await screen.findByText(/₱1,000.00 Refunded .* to GCASH/);
});

it('recognises a successful refund whose response was lost, and closes the detail screen', async () => {
  await getAllGiftCards();
  openRoute(ScreenNames.RedeemableDetail, { type: 'giftcard', redeemCode: 'GC7K2M1000' });
  await userEvent.click(screen.getByRole('link', { name: 'here' }));
  await sandbox.addFault({ method: 'POST', path: '/api/wallet/giftcards/', status: 'lost' });
  await press('Confirm');
  await screen.findByText('Your request is successful.');
  expect(getOpenRouteNames()).toEqual(['Start', ScreenNames.GiftCardsAll]);
});

it('disables "Cancel" during a refund, and does not close an incoming call when the refund is complete', async () => {
  await getAllGiftCards();
  openRoute(ScreenNames.RedeemableDetail, { type: 'giftcard', redeemCode: 'GC7K2M1000' });
  await userEvent.click(screen.getByRole('link', { name: 'here' }));
  await sandbox.addFault({ method: 'POST', path: '/api/wallet/giftcards/', delay: 500 });
  await press('Confirm');
  expect(screen.getByRole('button', { name: 'Cancel' })).toBeDisabled();
  await goTo('Flow__Calls/IncomingCall', { testMode: true });
  await screen.findByText('Your request is successful.');
  await waitForRoute('Flow__Calls/IncomingCall');
  await press('Go back');
  await waitForRoute(ScreenNames.GiftCardsAll, { id: 'pastgcs' });
});

it('fetches the rewards once if their section is opened twice', async () => {
  await sandbox.delete('/calls');
  openRoute(ScreenNames.MyWallet, { selectedID: 'Rewards' });
  await screen.findByRole('button', { name: /₱150 Gift Card/ });
  await selectTab('Coupons');
  await selectTab('Rewards');
  // The points card fetches the balance each time.
  await waitFor(async () => expect(await sandbox.getRequests('/api/wallet/account')).toHaveLength(2));
  expect(await sandbox.getRequests('/api/wallet/loyaltypoints/catalog')).toHaveLength(1);
});

it('redeems a reward if the patient has enough points', async () => {
  openRoute(ScreenNames.MyWallet, { selectedID: 'Rewards' });
  await press(/₱150 Gift Card/);
  expect(screen.queryByRole('button', { name: /₱500/, hidden: true })).toBeNull();
  await sandbox.addFault({ path: '/api/wallet/loyaltypoints/redeem', status: 200, body: { result: 0 } });
  await press('Redeem');
  await screen.findByText('Failed to redeem rewards.');

  await sandbox.addFault({ path: '/api/wallet/loyaltypoints/redeem', status: 'lost', body: { result: 1 } });
  await press('Redeem');
  await waitForRoute(ScreenNames.MyWallet, { selectedID: 'GiftCards' });
  await screen.findByRole('button', { name: /Valid Until.*₱150 Gift Card/s });
});

it('claims the points of one or all purchases, even if a response is lost, and keeps the balance if a claim fails', async () => {
  store.dispatch(Wallet.setLoyaltyPoints([])); // Remove the points of the previous test.
  openRoute(ScreenNames.LoyaltyDashboard);
  await screen.findByText('Claim All 120.00 Points');
  await sandbox.addFault({ method: 'POST', path: '/api/wallet/loyaltypoints/claim/', status: 500 });
  await press(/Claim All/);
  await screen.findByText('Failed to claim points.');
  expect(screen.getByText('250.00')).toBeVisible();

  await userEvent.click(screen.getAllByRole('button', { name: 'Claim' })[0] as HTMLElement);
  await screen.findByText('Claim All 48.00 Points');
  await sandbox.addFault({ method: 'POST', path: '/api/wallet/loyaltypoints/claim/', status: 'lost' });
  await press(/Claim All/);
  await screen.findByText('370.00');
  await waitFor(() => expect(screen.queryByText(/^Claim( All.*)?$/)).toBeNull());
});

it.each([
  ['https://files.example/a/17_ab12.pdf?x=1_2', 'ab12.pdf'],
  ['https://files.example/a/ab12.pdf#top', 'ab12.pdf'],
])('gets the upload id from %s', (url, uploadId) => expect(getUploadId(url)).toBe(uploadId));

it.each([
  ['gcash', /GCash account/],
  ['Master-Card', /credit\/debit card/],
  [undefined, /original payment method/],
])('says where the refund of a payment with %s goes', (paymentMethod, text) => {
  expect(getRefundString(paymentMethod)).toMatch(text);
});
