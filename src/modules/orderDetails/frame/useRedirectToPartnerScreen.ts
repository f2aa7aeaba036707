import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { StackActions } from '@/core/navigation/StackActions';
import type { OrderRecord } from '@/modules/orders/schemas';
import { partnerCodeToScreenMapper } from '@/modules/orders/servicesTab/constants';

/**
 * Links and file cards don't contain an order's partner, so they can open the wrong screen. This hook then opens the
 * partner's screen.
 */
export function useRedirectToPartnerScreen({ orderid, partnercode = '' }: OrderRecord): { isWrongScreen: boolean } {
  const navigation = useNavigation();
  const { name: currentScreenName } = useRoute();
  const isScreenFocused = useIsFocused();
  const partnerScreenName = partnerCodeToScreenMapper[partnercode];
  const isWrongScreen = !!partnerScreenName && partnerScreenName !== currentScreenName;
  // Don't redirect while a call covers this screen, because the call's screen would close, too.
  const canRedirectNow = isWrongScreen && isScreenFocused;
  useEffect(() => {
    if (canRedirectNow) navigation.dispatch(StackActions.popTo(partnerScreenName, { orderid }));
  }, [canRedirectNow, partnerScreenName, orderid, navigation]);
  return { isWrongScreen };
}
