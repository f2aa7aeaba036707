import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { StackActions } from '@/core/navigation/StackActions';
import type { OrderRecord } from '@/modules/orders/replies';
import { partnerCodeToScreenMapper } from '@/modules/orders/servicesTab/constants';

/**
 * A link or a file's card names an order, but not its kind. If this isn't the screen of its partner, that one takes
 * over. Tells whether it does.
 */
export function useOwnScreen({ orderid, partnercode = '' }: OrderRecord): boolean {
  const navigation = useNavigation();
  const { name } = useRoute();
  const ownScreen = partnerCodeToScreenMapper[partnercode];
  const isElsewhere = !!ownScreen && ownScreen !== name;
  useEffect(() => {
    if (isElsewhere) navigation.dispatch(StackActions.popTo(ownScreen, { orderid }));
  }, [isElsewhere, ownScreen, orderid, navigation]);
  return isElsewhere;
}
