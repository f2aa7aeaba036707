import { useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { tellError } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';

import { isCouponActive, isGiftCardActive, isRedeemablePositive } from '../redeemables';
import { ScreenNames } from '../routeNames';
import { getAllCoupons, getAllGiftCards } from '../service';

const kinds = {
  coupon: { list: 'coupons', getAll: getAllCoupons, isActive: isCouponActive },
  giftcard: { list: 'giftcards', getAll: getAllGiftCards, isActive: isGiftCardActive },
} as const;

/** The wallet's coupons or its gift cards. A failed load is told in the service's words, unless others are given. */
export function useWalletList(type: keyof typeof kinds, failureText?: string) {
  const { list, getAll, isActive } = kinds[type];
  const navigation = useNavigation();
  const stillOpen = useStillOpen();
  const all = useAppSelector((state) => state.Wallet[list]);
  const [refreshing, setRefreshing] = useState(false);
  const [outcome, setOutcome] = useState<'loaded' | 'failed'>();

  const [load] = useOnePress(async () => {
    if (outcome === 'failed') setOutcome(undefined);
    try {
      await getAll();
      setOutcome('loaded');
    } catch (failure) {
      setOutcome((before) => before ?? 'failed');
      const message = failureText ?? (failure as Error).message;
      if (stillOpen()) tellError(message);
    }
    setRefreshing(false);
  });

  return {
    usable: useMemo(() => all.filter((item) => isActive(item) && isRedeemablePositive(item)), [all, isActive]),
    past: useMemo(() => all.filter((item) => !isActive(item)), [all, isActive]),
    isKnown: outcome === 'loaded' || all.length > 0,
    hasFailed: outcome === 'failed',
    refreshing,
    load,
    /** Loads with the indicator on show. */
    refresh() {
      setRefreshing(true);
      void load();
    },
    open: (redeemCode: string) => navigation.navigate(ScreenNames.RedeemableDetail, { type, redeemCode }),
  };
}
