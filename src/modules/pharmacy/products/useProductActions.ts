import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { convertProductToBasketItem, createKeyOfNewItem } from '@/modules/orders/basket/items';
import type { BasketItem, MedicineProfile } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { type BasketSection, useBasketItemActions } from './useBasketItemActions';
import { useItemsNotInBasketYet } from './useItemsNotInBasketYet';

export type ProductParams = BasketSection & {
  /** A product from the catalogue, or a basket item that is not in the catalogue. */
  product: MedicineProfile & Pick<BasketItem, 'itemid' | 'catalogid'>;
  message_success_add?: string;
};

export function useProductActions(params: ProductParams, onItemKept?: () => void) {
  const { product, prescriptionID, isTemporary, message_success_add } = params;
  const basketSection = { prescriptionID, isTemporary };
  const newItem = convertProductToBasketItem(product);
  const { itemid, catalogid } = product;
  const existingItem = { ...newItem, itemid, catalogid };

  const actionsByID = useBasketItemActions({ basketItem: existingItem, ...basketSection, onItemKept });
  const actionsByProduct = useBasketItemActions({ basketItem: newItem, ...basketSection, onItemKept });
  // After the patient has removed a product and added it again, its old `itemid` finds nothing, so search by product.
  const itemActions = actionsByID.savedQuantity ? actionsByID : actionsByProduct;

  const { pendingItems } = useItemsNotInBasketYet();
  const newItemKey = createKeyOfNewItem(product, '');
  const isPending = !isTemporary && pendingItems.some(({ key }) => key === newItemKey);

  const [action_addProduct, isSending] = useAsyncAction(async (onSuccess?: () => void) => {
    if (isTemporary) {
      store.dispatch(Pharmacy.addItemToTempPrescriptionItems({ prescriptionID, product }));
    } else {
      try {
        const isAdded = await BasketService.addItemToBasket(product);
        if (!isAdded) return;
      } catch {
        return showError('Failed to add item');
      }
    }
    onSuccess?.();
    showSuccess(message_success_add ?? 'Item added to basket successfully');
    if (!isTemporary) await BasketService.getBasket().catch(() => {});
  });

  // The button stays busy until the fetched basket contains the product, so that the patient can't add it twice.
  const isAdding = isSending || isPending;
  return { ...itemActions, action_addProduct, isAdding, isLoading: isAdding || itemActions.isLoading };
}
