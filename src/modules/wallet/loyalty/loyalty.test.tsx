import { installFakeClock } from '@test/clock';
import { AppFrame } from '@test/openScreen';
import { renderDataHook } from '@test/renderDataHook';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';

import { LoyaltyPointsBottomButton } from '../components/LoyaltyPointsBottomButton';
import type { PointItem } from '../schemas';
import { Wallet, walletReducer } from '../walletSlice';
import { getUnclaimedLoyaltyPoints, redeemReward } from './service';
import { useLoyaltyPoints } from './useLoyaltyPoints';
import { useRedeemableRewards } from './useRedeemableRewards';

/** Signs in a patient who has 250 points and can claim another 120. */
async function renderLoyaltyPoints() {
  await signIn();
  const loyalty = renderDataHook(() => useLoyaltyPoints({ forceRefresh: true }));
  await waitFor(() => expect(loyalty.current.refreshing).toBe(false));
  expect(loyalty.current).toMatchObject({ formattedPoints: '250.00', unclaimedPoints: 120, numUnclaimedPoints: 2 });
  return loyalty;
}

it('claims all points, keeps the balance if a claim fails, and gets the URL of a prescription', async () => {
  const loyalty = await renderLoyaltyPoints();
  await sandbox.addFault({ path: '/api/wallet/loyaltypoints/claim/all', status: 500 });
  expect(await act(() => loyalty.current.onClaimAll())).toBeNull();
  expect(loyalty.current).toMatchObject({ points: 250, unclaimedPoints: 120, isLoading: false });

  await act(() => loyalty.current.onClaimAll());
  expect(loyalty.current).toMatchObject({ points: 370, numUnclaimedPoints: 0, pointItems: { length: 4 } });
  const prescriptionCode = loyalty.current.pointItems[0]?.prescriptioncode ?? '';
  const response = await act(() => loyalty.current.onGetSignedPrescription(prescriptionCode));
  expect(response?.signedurl).toContain('.pdf?');
});

it.each([
  [false, 'Points successfully claimed.', 322],
  [true, 'Failed to claim points.', 250],
])('sends one claim when the button is pressed twice (request fails: %s)', async (requestFails, message, balance) => {
  const loyalty = await renderLoyaltyPoints();
  await sandbox.delete('/calls');
  if (requestFails) await sandbox.addFault({ path: '/api/wallet/loyaltypoints/claim/', status: 500 });
  render(<LoyaltyPointsBottomButton {...loyalty.current.pointItems[0]} />, { wrapper: AppFrame });
  const button = screen.getByRole('button', { name: /Claim 72.00 loyalty points/i });
  fireEvent.click(button);
  fireEvent.click(button);

  await screen.findByText(message);
  expect(button).not.toBeInTheDocument();
  expect(loyalty.current.points).toBe(balance);
  expect(await sandbox.getRequests('/api/wallet/loyaltypoints/claim/')).toHaveLength(1);
});

it.each([0, 1])(
  'redeems a reward once if the response is lost and %i requests to check it fail',
  async (failedChecks) => {
    await signIn();
    const reward = { redeemCode: 'REWARD50' };
    await sandbox.addFault({ path: '/api/wallet/loyaltypoints/redeem', status: 'lost' });
    if (failedChecks) await sandbox.addFault({ path: '/api/wallet/giftcards', status: 'drop' });
    expect(await redeemReward(reward)).toEqual({ loyaltypoints: 150 });
  },
);

it('updates the balance later if an outage has interrupted the redemption of a reward', async () => {
  const loyalty = await renderLoyaltyPoints();
  const rewards = renderDataHook(() => useRedeemableRewards());
  await sandbox.addFault({ path: '/api/wallet/loyaltypoints/redeem', status: 'lost' });
  await sandbox.addFault({ path: '/api/wallet/giftcards', status: 'drop', times: 3 });
  installFakeClock();
  void rewards.current.onRedeem('REWARD50');
  await waitFor(() => expect(loyalty.current.points).toBe(150), { timeout: 60_000 });
});

it('does not mistake the gift card of another reward for a reward whose redemption has failed', async () => {
  await signIn();
  const [reward, otherReward] = [{ redeemCode: 'REWARD50' }, { redeemCode: 'REWARD150' }];
  await sandbox.addFault({ path: '/api/wallet/loyaltypoints/redeem', status: 'drop' });
  await expect(redeemReward(reward)).rejects.toBeDefined();
  expect(await redeemReward(otherReward)).toEqual({ loyaltypoints: 0 });
  await expect(redeemReward(reward)).rejects.toBeDefined();
});

it('sorts pending points first, and does not replace claimed points with pending ones', () => {
  const createItem = (id: string, status: PointItem['status']) => ({ id, status });
  const initialItems = [createItem('1', 'claimed'), createItem('2', 'claimed')];
  const initialState = walletReducer(undefined, Wallet.setLoyaltyPoints(initialItems));
  const newItems = [createItem('3', 'pending'), createItem('2', 'pending')];
  const updatedState = walletReducer(initialState, Wallet.updateLoyaltyPoints(newItems));
  expect([...updatedState.loyalty.points.values()]).toEqual([
    createItem('3', 'pending'),
    createItem('2', 'claimed'),
    createItem('1', 'claimed'),
  ]);
});

it('fetches only the unclaimed points', async () => {
  await signIn();
  expect(await getUnclaimedLoyaltyPoints()).toMatchObject([{ status: 'pending' }, { status: 'pending' }]);
});
