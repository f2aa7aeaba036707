import { useCallback, useEffect, useRef, useState } from 'react';

import { store } from '@/core/store/store';

import type { Reward } from '../replies';
import { Wallet } from '../walletSlice';
import { getRewardItems, redeemReward } from './service';

export type RewardItem = Reward & { name: string; redeem_code: string };

const asItem = (reward: Reward): RewardItem => ({ ...reward, name: reward.title, redeem_code: reward.code });

/** What points can buy, the cheapest first. */
export function useRedeemableRewards({ forceRefresh = false } = {}) {
  const [rewardItems, setRewardItems] = useState<RewardItem[]>();
  const [hasFailed, setFailed] = useState(false);
  const [refreshing, setRefreshing] = useState(false);
  const running = useRef(0);

  const refresh = useCallback(async (force = false) => {
    if (running.current && !force) return;
    running.current += 1;
    setRefreshing(true);
    const rewards = await getRewardItems().catch(() => undefined);
    if (rewards) setRewardItems(rewards.map(asItem).sort((a, b) => a.points - b.points));
    setFailed(!rewards);
    running.current -= 1;
    setRefreshing(running.current > 0);
  }, []);
  useEffect(() => {
    if (forceRefresh) void refresh(true);
  }, [forceRefresh, refresh]);

  return {
    rewardItems: rewardItems ?? [],
    isKnown: !!rewardItems,
    hasFailed: hasFailed && !refreshing,
    refreshing,
    refresh,
    onRedeem,
  };
}

/** Gives the account with the points that are left, or nothing where it failed. */
async function onRedeem(redeemCode: string) {
  const account = await redeemReward({ redeemCode }).catch(() => undefined);
  if (account) store.dispatch(Wallet.updateWalletAccount(account));
  return account;
}
