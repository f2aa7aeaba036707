import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';

import { useEachTime } from '@/core/hooks/useEachTime';
import { useRead } from '@/core/reading/useRead';
import { tellError } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';

import { isCouponActive, isGiftCardActive, isRedeemablePositive } from '../redeemables';
import { ScreenNames } from '../routeNames';
import { getAllCoupons, getAllGiftCards } from '../service';

const kinds = {
  coupon: { list: 'coupons', getAll: getAllCoupons, isActive: isCouponActive },
  giftcard: { list: 'giftcards', getAll: getAllGiftCards, isActive: isGiftCardActive },
} as const;

type Options = {
  isWanted?: boolean;
  /** In place of the service's own words. */
  failureText?: string;
};

/** The wallet's coupons or its gift cards. Where a list is old because its load failed, that is told. */
export function useWalletList(type: keyof typeof kinds, { isWanted, failureText }: Options = {}) {
  const { list, isActive } = kinds[type];
  const navigation = useNavigation();
  const all = useAppSelector((state) => state.Wallet[list]);
  const reading = useRead(() => kinds[type].getAll(), [type], { isWanted });
  const isKnown = reading.isKnown || all.length > 0;
  // Without a list the page says so itself.
  useEachTime(reading.hasFailed, () => isKnown && tellError(failureText ?? (reading.failure as Error).message));

  return {
    ...reading,
    isKnown,
    usable: useMemo(() => all.filter((item) => isActive(item) && isRedeemablePositive(item)), [all, isActive]),
    past: useMemo(() => all.filter((item) => !isActive(item)), [all, isActive]),
    open: (redeemCode: string) => navigation.navigate(ScreenNames.RedeemableDetail, { type, redeemCode }),
  };
}
