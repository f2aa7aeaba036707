import { useNavigation, useRoute } from '@react-navigation/native';

import { useOnePress } from '@/core/hooks/useOnePress';
import { whenInFront } from '@/core/navigation/whenInFront';
import { tellError } from '@/core/snackbar/tell';
import { BasketService } from '@/modules/orders/basket/service';

import { openBasket } from '../openBasket';

const snackbar = { type: 'success', message: 'Transaction added to basket successfully' };

/** Puts the lines of an earlier order into the basket, and opens it. */
export function useReorder(orderid = '', failure = 'Transaction failed to add to basket', beforeLeaving = () => {}) {
  const navigation = useNavigation();
  const route = useRoute();
  return useOnePress(async () => {
    try {
      await BasketService.reorder(orderid);
    } catch {
      return tellError(failure);
    }
    if (!(await whenInFront(route))) return;
    beforeLeaving();
    openBasket(navigation, { snackbar });
  });
}
