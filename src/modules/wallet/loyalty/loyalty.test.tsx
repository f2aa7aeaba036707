import { controlClock } from '@test/clock';
import { control } from '@test/control';
import { openData } from '@test/openData';
import { AppFrame } from '@test/openScreen';
import { signIn } from '@test/signIn';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';

import { LoyaltyPointsBottomButton } from '../components/LoyaltyPointsBottomButton';
import type { PointItem } from '../replies';
import { Wallet, walletReducer } from '../walletSlice';
import { getUnclaimedLoyaltyPoints, redeemReward } from './service';
import { useLoyaltyPoints } from './useLoyaltyPoints';
import { useRedeemableRewards } from './useRedeemableRewards';

async function openPoints() {
  await signIn();
  const points = openData(() => useLoyaltyPoints({ forceRefresh: true }));
  await waitFor(() => expect(points.current.refreshing).toBe(false));
  expect(points.current).toMatchObject({ formattedPoints: '250.00', unclaimedPoints: 120, numUnclaimedPoints: 2 });
  return points;
}

it('claims all points, and changes nothing when a claim fails', async () => {
  const points = await openPoints();
  await control.fault({ path: '/api/wallet/loyaltypoints/claim/all', status: 500 });
  expect(await act(() => points.current.onClaimAll())).toBeNull();
  expect(points.current).toMatchObject({ points: 250, unclaimedPoints: 120, isLoading: false });

  await act(() => points.current.onClaimAll());
  expect(points.current).toMatchObject({ points: 370, numUnclaimedPoints: 0, pointItems: { length: 4 } });
  const code = points.current.pointItems[0]?.prescriptioncode ?? '';
  expect((await act(() => points.current.onGetSignedPrescription(code)))?.signedurl).toContain('.pdf?');
});

it.each([
  [false, 'Points successfully claimed.', 322],
  [true, 'Failed to claim points.', 250],
])('claims once by its button, however often that is pressed (failing: %s)', async (fails, message, balance) => {
  const points = await openPoints();
  await control.delete('/calls');
  if (fails) await control.fault({ path: '/api/wallet/loyaltypoints/claim/', status: 500 });
  render(<LoyaltyPointsBottomButton {...points.current.pointItems[0]} />, { wrapper: AppFrame });
  const button = screen.getByRole('button', { name: /Claim 72.00 loyalty points/i });
  fireEvent.click(button);
  fireEvent.click(button);

  await screen.findByText(message);
  expect(button).not.toBeInTheDocument();
  expect(points.current.points).toBe(balance);
  expect(await control.calls('/api/wallet/loyaltypoints/claim/')).toHaveLength(1);
});

it.each([0, 1])('spends points once although the answer and %i looks are lost', async (lostLooks) => {
  await signIn();
  const reward = { redeemCode: 'REWARD50' };
  await control.fault({ path: '/api/wallet/loyaltypoints/redeem', status: 'lost' });
  if (lostLooks) await control.fault({ path: '/api/wallet/giftcards', status: 'drop' });
  expect(await redeemReward(reward)).toEqual({ loyaltypoints: 150 });
});

it('counts spent points also where nobody could tell for long that they were', async () => {
  const points = await openPoints();
  const rewards = openData(() => useRedeemableRewards());
  await control.fault({ path: '/api/wallet/loyaltypoints/redeem', status: 'lost' });
  await control.fault({ path: '/api/wallet/giftcards', status: 'drop', times: 3 });
  controlClock();
  void rewards.current.onRedeem('REWARD50');
  await waitFor(() => expect(points.current.points).toBe(150), { timeout: 60_000 });
});

it('takes no other reward’s gift card for one that was never made', async () => {
  await signIn();
  const [reward, other] = [{ redeemCode: 'REWARD50' }, { redeemCode: 'REWARD150' }];
  await control.fault({ path: '/api/wallet/loyaltypoints/redeem', status: 'drop' });
  await expect(redeemReward(reward)).rejects.toBeDefined();
  expect(await redeemReward(other)).toEqual({ loyaltypoints: 0 });
  await expect(redeemReward(reward)).rejects.toBeDefined();
});

it('puts pending points first, and never takes a claim back', () => {
  const item = (id: string, status: PointItem['status']) => ({ id, status });
  const before = walletReducer(undefined, Wallet.setLoyaltyPoints([item('1', 'claimed'), item('2', 'claimed')]));
  const after = walletReducer(before, Wallet.updateLoyaltyPoints([item('3', 'pending'), item('2', 'pending')]));
  expect([...after.loyalty.points.values()]).toEqual([
    item('3', 'pending'),
    item('2', 'claimed'),
    item('1', 'claimed'),
  ]);
});

it('fetches the unclaimed points alone', async () => {
  await signIn();
  expect(await getUnclaimedLoyaltyPoints()).toMatchObject([{ status: 'pending' }, { status: 'pending' }]);
});
