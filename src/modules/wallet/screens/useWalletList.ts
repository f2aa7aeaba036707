import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';

import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useRead } from '@/core/reading/useRead';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';

import { isCouponActive, isGiftCardActive, isRedeemablePositive } from '../redeemables';
import { ScreenNames } from '../routeNames';
import { getAllCoupons, getAllGiftCards } from '../service';

const lists = {
  coupon: { stateKey: 'coupons', fetchItems: getAllCoupons, isActive: isCouponActive },
  giftcard: { stateKey: 'giftcards', fetchItems: getAllGiftCards, isActive: isGiftCardActive },
} as const;

type Options = {
  enabled?: boolean;
  /** Replaces the error message of the service. */
  errorText?: string;
};

/** The coupons or gift cards from the store. Shows a snackbar if a refresh fails while there is an older list. */
export function useWalletList(type: keyof typeof lists, { enabled, errorText }: Options = {}) {
  const { stateKey, isActive } = lists[type];
  const navigation = useNavigation();
  const allItems = useAppSelector((state) => state.Wallet[stateKey]);
  const query = useRead(() => lists[type].fetchItems(), [type], { enabled });
  const isKnown = query.isLoaded || allItems.length > 0;
  // Without a list, the screen shows the error itself.
  useOnBecomingTrue(query.hasFailed, () => {
    if (isKnown) showError(errorText ?? (query.failure as Error).message);
  });

  const activeItems = useMemo(
    () => allItems.filter((item) => isActive(item) && isRedeemablePositive(item)),
    [allItems, isActive],
  );
  const pastItems = useMemo(() => allItems.filter((item) => !isActive(item)), [allItems, isActive]);
  const openDetail = (redeemCode: string) => navigation.navigate(ScreenNames.RedeemableDetail, { type, redeemCode });
  return { ...query, isLoaded: isKnown, activeItems, pastItems, openDetail };
}
