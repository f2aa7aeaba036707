import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { convertProductToBasketItem, getNewItemKey } from '@/modules/orders/basket/items';
import type { BasketItem, MedicineProfile } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { useAwaitedItems } from './useAwaitedItems';
import { type ItemLocation, useBasketItemActions } from './useBasketItemActions';

export type ProductParams = ItemLocation & {
  /** Of the catalogue, or a line that has none. */
  product: MedicineProfile & Pick<BasketItem, 'itemid' | 'catalogid'>;
  message_success_add?: string;
};

export function useProductActions(params: ProductParams, onRemovalRefused?: () => void) {
  const { product, prescriptionID, isTemporary, message_success_add } = params;
  const asLine = convertProductToBasketItem(product);
  const { itemid, catalogid } = product;
  // A typed line is known by its id while it stands in a list, and by its name once it has been added anew.
  const own = useBasketItemActions({
    basketItem: { ...asLine, itemid, catalogid },
    prescriptionID,
    isTemporary,
    onRemovalRefused,
  });
  const anew = useBasketItemActions({ basketItem: asLine, prescriptionID, isTemporary, onRemovalRefused });
  const line = own.quantity ? own : anew;

  const { coming } = useAwaitedItems();
  const isComing = !isTemporary && coming.some(({ key }) => key === getNewItemKey(product, ''));
  const [action_addProduct, isPressed] = useAsyncAction(async (onDone?: () => void) => {
    if (isTemporary) store.dispatch(Pharmacy.addItemToTempPrescriptionItems({ prescriptionID, product }));
    else {
      try {
        if (!(await BasketService.addItemToBasket(product))) return;
      } catch {
        return showError('Failed to add item');
      }
    }
    onDone?.();
    showSuccess(message_success_add ?? 'Item added to basket successfully');
    if (!isTemporary) await BasketService.getBasket().catch(() => {});
  });
  // Until the line is there, another press would add one more.
  const isAdding = isPressed || isComing;

  return { ...line, action_addProduct, isAdding, isLoading: isAdding || line.isLoading };
}
