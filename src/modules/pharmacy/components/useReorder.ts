import { useNavigation, useRoute } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { showError } from '@/core/snackbar/showMessage';
import { BasketService } from '@/modules/orders/basket/service';

import { openBasket } from '../openBasket';

const snackbar = { type: 'success', message: 'Transaction added to basket successfully' };

/** Puts the lines of an earlier order into the basket, and opens it. */
export function useReorder(orderid = '', failure = 'Transaction failed to add to basket', beforeLeaving = () => {}) {
  const navigation = useNavigation();
  const route = useRoute();
  return useAsyncAction(async () => {
    try {
      await BasketService.reorder(orderid);
    } catch {
      return showError(failure);
    }
    if (!(await waitForFocus(route))) return;
    beforeLeaving();
    openBasket(navigation, { snackbar });
  });
}
