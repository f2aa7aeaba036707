import { useNavigation, useRoute } from '@react-navigation/native';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { showError } from '@/core/snackbar/showMessage';
import { BasketService } from '@/modules/orders/basket/service';

import { openBasket } from '../openBasket';

const defaultErrorMessage = 'Transaction failed to add to basket';
const successSnackbar = { type: 'success', message: 'Transaction added to basket successfully' };

type Options = {
  errorMessage?: string;
  /** Runs after the items were added, before the basket opens. */
  onSuccess?: () => void;
};

/** Returns a function that adds the items of a previous order to the basket, then opens the basket. */
export function useReorder(orderid = '', { errorMessage = defaultErrorMessage, onSuccess }: Options = {}) {
  const navigation = useNavigation();
  const route = useRoute();
  return useAsyncAction(async () => {
    try {
      await BasketService.reorder(orderid);
    } catch {
      return showError(errorMessage);
    }
    // Don't open the basket in front of a screen that has opened during the request, such as an incoming call.
    const isFocused = await waitUntilFocusedOrClosed(route);
    if (!isFocused) return;
    onSuccess?.();
    openBasket(navigation, { snackbar: successSnackbar });
  });
}
