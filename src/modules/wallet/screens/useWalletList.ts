import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';

import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useQuery } from '@/core/reading/useQuery';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';

import { isCouponActive, isGiftCardActive, isRedeemablePositive } from '../redeemables';
import { ScreenNames } from '../routeNames';
import { getAllCoupons, getAllGiftCards } from '../service';

const listOptions = {
  coupon: { stateKey: 'coupons', fetchItems: getAllCoupons, isActive: isCouponActive },
  giftcard: { stateKey: 'giftcards', fetchItems: getAllGiftCards, isActive: isGiftCardActive },
} as const;

type Options = {
  /** If false, the list is only fetched when `refresh` or `refreshSilently` is called. */
  enabled?: boolean;
  /** Replaces the error message of the service. */
  errorText?: string;
};

/**
 * Fetches the coupons or the gift cards into the store, and returns them. If a refresh fails, the hook shows an error
 * message.
 */
export function useWalletList(type: keyof typeof listOptions, { enabled, errorText }: Options = {}) {
  const { stateKey, isActive } = listOptions[type];
  const navigation = useNavigation();
  const allItems = useAppSelector((state) => state.Wallet[stateKey]);
  const query = useQuery(() => listOptions[type].fetchItems(), [type], { enabled });
  // Items of an earlier fetch also count as loaded, because the screen can show them.
  const isLoaded = query.isLoaded || allItems.length > 0;
  useOnBecomingTrue(query.hasFailed, () => {
    // If there is no list, the screen already shows an error in its place.
    if (!isLoaded) return;
    showError(errorText ?? (query.failure as Error).message);
  });

  // An active item that doesn't reduce the price is neither in `activeItems` nor in `pastItems`.
  const activeItems = useMemo(
    () => allItems.filter((item) => isActive(item) && isRedeemablePositive(item)),
    [allItems, isActive],
  );
  const pastItems = useMemo(() => allItems.filter((item) => !isActive(item)), [allItems, isActive]);
  const openDetail = (redeemCode: string) => navigation.navigate(ScreenNames.RedeemableDetail, { type, redeemCode });
  return { ...query, isLoaded, activeItems, pastItems, openDetail };
}
