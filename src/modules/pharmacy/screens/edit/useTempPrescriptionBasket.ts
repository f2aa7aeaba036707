import { useNavigation } from '@react-navigation/native';
import { createContext, useEffectEvent, useLayoutEffect, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { findPrescription, getItemKey, wouldEmptyPrescription } from '@/modules/orders/basket/items';
import type { BasketItem } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';
import type { PharmacyState } from '@/modules/orders/basket/slice';

import { openBasket } from '../../openBasket';
import { getItemChanges, getProductKey, getRestorableItems, type ItemChange } from './itemChanges';
import { usePrescribedItems } from './usePrescribedItems';

const noItems: BasketItem[] = [];
const saveErrorMessage = 'Some items could not be saved. Please try again.';

function sendChange({ type, item }: ItemChange, prescriptionID: string): Promise<unknown> {
  const { itemid = '', quantity = 1 } = item;
  if (type === 'remove') return BasketService.removeItem(itemid, { refresh: false });
  if (type === 'update') return BasketService.updateItemQuantity(itemid, { quantity });
  return BasketService.addItemToBasket(item, quantity, prescriptionID);
}

/** Lets the patient edit a copy of a prescription's items. The basket changes only when the patient saves the copy. */
export function useTempPrescriptionBasket(prescriptionID: string) {
  const navigation = useNavigation();
  const getPrescription = ({ basket }: PharmacyState) => findPrescription(basket, prescriptionID);
  const prescription = useAppSelector((state) => getPrescription(state.Pharmacy));
  const savedItems = prescription?.items ?? noItems;
  const tempBasket = useAppSelector((state) => state.Pharmacy.tempPrescriptionItems[prescriptionID] ?? noItems);
  const quantities = useAppSelector((state) => state.Pharmacy.tempPrescriptionItemsQuantity[prescriptionID]);
  const editedItems = tempBasket.map((item) => {
    const quantity = quantities?.[getItemKey(item, prescriptionID)] ?? 1;
    return { ...item, quantity };
  });

  /** The prescription's items when the patient started to edit them. The edited items are a copy of these. */
  const [originalItems, setOriginalItems] = useState<BasketItem[]>();
  /** The products that "Save to Basket" has sent, even if the response was lost. */
  const [sentProductKeys] = useState(() => new Set<string>());
  const hasBeenShown = (savedItem: BasketItem) => {
    const isOriginalItem = !!originalItems?.some(({ itemid }) => itemid === savedItem.itemid);
    return isOriginalItem || sentProductKeys.has(getProductKey(savedItem));
  };

  const createEditableCopy = (items: BasketItem[]) => {
    store.dispatch(Pharmacy.createTempPrescriptionItems({ prescriptionID, items }));
    setOriginalItems(items);
  };
  const updateUneditedCopy = useEffectEvent((items: BasketItem[]) => {
    // The patient has seen all original items. So an original item that is missing in `editedItems` counts as removed.
    const wasOriginalItemShown = () => true;
    const isEdited = !!originalItems && getItemChanges(originalItems, editedItems, wasOriginalItemShown).length > 0;
    if (!isEdited) createEditableCopy(items);
  });
  useLayoutEffect(() => updateUneditedCopy(savedItems), [savedItems]);

  const changes = getItemChanges(savedItems, editedItems, hasBeenShown);
  const wouldRemoveAllItems = () => {
    if (editedItems.length > 0) return false;
    const removedIDs = changes.map(({ item }) => item.itemid);
    return wouldEmptyPrescription(prescriptionID, removedIDs, store.getState().Pharmacy);
  };

  const [saveTempProductsToBasket, isLoading] = useAsyncAction(async () => {
    try {
      // With a stale stored basket, the app could add items that the back end's basket already contains.
      await BasketService.ensureBasketLoaded();
      const isWholePrescriptionOrdered = getPrescription(store.getState().Pharmacy)?.partial === false;
      if (editedItems.length > 0 && isWholePrescriptionOrdered) {
        // The patient now orders single items instead of the whole prescription.
        await BasketService.updatePrescription(prescriptionID, { partial: true });
      }
    } catch {
      return showError(saveErrorMessage);
    }

    const currentPrescription = getPrescription(store.getState().Pharmacy);
    const currentChanges = currentPrescription
      ? getItemChanges(currentPrescription.items, editedItems, hasBeenShown)
      : [];
    let hasFailed = !currentPrescription;
    for (const change of currentChanges) {
      if (change.type === 'add') sentProductKeys.add(getProductKey(change.item));
      await sendChange(change, prescriptionID).catch(() => {
        hasFailed = true;
      });
    }

    await BasketService.getBasket().catch(() => {});
    if (hasFailed) {
      const isStillInBasket = !!getPrescription(store.getState().Pharmacy);
      if (isStillInBasket) return showError(saveErrorMessage);
      if (navigation.isFocused()) openBasket(navigation);
      return showError('This prescription is no longer in your basket.');
    }
    if (navigation.isFocused()) {
      store.dispatch(Pharmacy.clearTempPrescriptionItems());
      openBasket(navigation, { prescriptionID });
    }
    // Wait until the basket has the focus, because messages appear on the focused screen.
    setTimeout(() => showSuccess('Items successfully added to the prescription'));
  });

  const {
    prescribedItems,
    productsByCatalogID,
    isLoading: isLoadingRestorableItems,
  } = usePrescribedItems(prescription);
  const restorableItems = getRestorableItems(prescribedItems, editedItems, productsByCatalogID);
  function restoreItems() {
    for (const { product, editedItem } of restorableItems) {
      const { quantity = 1, profileid = product.catalogid } = product;
      if (editedItem) {
        const key = getItemKey(editedItem, prescriptionID);
        store.dispatch(Pharmacy.updateQuantityOfTempPrescriptionItem({ prescriptionID, key, quantity }));
      } else {
        const newProduct = { ...product, profileid };
        store.dispatch(Pharmacy.addItemToTempPrescriptionItems({ prescriptionID, product: newProduct, quantity }));
      }
    }
    showSuccess(restorableItems.length ? 'Items successfully restored' : 'Nothing to restore');
  }

  const isWholePrescriptionReplaced = prescription?.partial === false && editedItems.length > 0;
  return {
    prescriptionID,
    details: prescription,
    /** The edited items with their original quantities. `editedItems` has the current quantities. */
    tempBasket,
    editedItems,
    hasDifferences: changes.length > 0 || isWholePrescriptionReplaced,
    wouldRemoveAllItems,
    discardChanges: () => createEditableCopy(savedItems),
    saveTempProductsToBasket,
    isLoadingRestorableItems,
    /** Prescribed medicines that the patient has removed or whose quantity the patient has changed. */
    restorableItems: restorableItems.map(({ product }) => product),
    restoreItems,
    isReady: !!originalItems,
    isLoading,
  };
}

export type PrescriptionEditor = ReturnType<typeof useTempPrescriptionBasket>;

export const Context_EditPrescriptionSection = createContext({} as PrescriptionEditor);
