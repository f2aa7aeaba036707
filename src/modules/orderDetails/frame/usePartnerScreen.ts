import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { StackActions } from '@/core/navigation/StackActions';
import type { OrderRecord } from '@/modules/orders/schemas';
import { partnerCodeToScreenMapper } from '@/modules/orders/servicesTab/constants';

/**
 * A link or a file's card names an order, but not its kind. If this isn't the screen of its partner, that one takes
 * over. Tells whether it does.
 */
export function usePartnerScreen({ orderid, partnercode = '' }: OrderRecord): boolean {
  const navigation = useNavigation();
  const { name } = useRoute();
  const isFocused = useIsFocused();
  const wanted = partnerCodeToScreenMapper[partnercode];
  const isElsewhere = !!wanted && wanted !== name;
  // Not from under a call: that would close the call's screen, too.
  const isDue = isFocused && isElsewhere;
  useEffect(() => {
    if (isDue) navigation.dispatch(StackActions.popTo(wanted, { orderid }));
  }, [isDue, wanted, orderid, navigation]);
  return isElsewhere;
}
