import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';

import { useEachTime } from '@/core/hooks/useEachTime';
import { useRead } from '@/core/hooks/useRead';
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
  const all = useAppSelector((state) => state.Wallet[list]);
  const { isKnown, failure, hasFailed, isBusy, refresh, catchUp } = useRead(getAll, { isWanted: false });
  useEachTime(hasFailed, () => tellError(failureText ?? (failure as Error).message));

  return {
    usable: useMemo(() => all.filter((item) => isActive(item) && isRedeemablePositive(item)), [all, isActive]),
    past: useMemo(() => all.filter((item) => !isActive(item)), [all, isActive]),
    isKnown: isKnown || all.length > 0,
    hasFailed,
    refreshing: isBusy,
    /** Loads without the indicator. */
    load: () => void catchUp(),
    refresh: () => void refresh(),
    open: (redeemCode: string) => navigation.navigate(ScreenNames.RedeemableDetail, { type, redeemCode }),
  };
}
