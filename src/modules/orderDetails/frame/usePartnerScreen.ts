import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { StackActions } from '@/core/navigation/StackActions';
import type { OrderRecord } from '@/modules/orders/replies';
import { partnerCodeToScreenMapper } from '@/modules/orders/servicesTab/constants';

/**
 * A link or a file's card names an order, but not its kind. If this isn't the screen of its partner, that one takes
 * over. Tells whether it does.
 */
export function usePartnerScreen({ orderid, partnercode = '' }: OrderRecord): boolean {
  const navigation = useNavigation();
  const { name } = useRoute();
  const isInFront = useInFront();
  const wanted = partnerCodeToScreenMapper[partnercode];
  const isElsewhere = !!wanted && wanted !== name;
  // Not from under a call: that would close the call's screen, too.
  const isDue = isInFront && isElsewhere;
  useEffect(() => {
    if (isDue) navigation.dispatch(StackActions.popTo(wanted, { orderid }));
  }, [isDue, wanted, orderid, navigation]);
  return isElsewhere;
}
