import { useState, useSyncExternalStore } from 'react';

import { useModalController } from '@/core/modalStack/contexts';
import { retryWithTimeout } from '@/core/reading/retry';
import { runInOrder } from '@/core/requests/runInOrder';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { omit } from '@/core/values';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { getItemKey, wouldEmptyPrescription } from '@/modules/orders/basket/items';
import type { BasketItem } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';
import type { PharmacyState } from '@/modules/orders/basket/slice';

import { removePrescriptionModal } from '../prescriptions/RemovePrescriptionModal';
import { pendingQuantities, saveAfterDelay, waitWhilePending } from './pendingQuantities';
import { removeItemModal } from './RemoveItemModal';
import { markBasketAsSeen } from './seenBasket';

/** Where a basket item is listed: under a prescription, or among the items without a prescription. */
export type BasketSection = {
  prescriptionID?: string;
  /** True in the prescription editor, where changes don't reach the basket until the patient saves them. */
  isTemporary?: boolean;
};

type Options = BasketSection & {
  basketItem: BasketItem;
  /** Called if the patient cancels the removal of the item, or if the removal fails. */
  onItemKept?: () => void;
};

/** Long enough to save a quantity even if the phone is offline for a minute. */
const retryTimeoutMs = 90_000;

export function useBasketItemActions({ basketItem, prescriptionID, isTemporary, onItemKept }: Options) {
  const modals = useModalController();
  const itemKey = getItemKey(basketItem, prescriptionID);
  const getItemID = (state: PharmacyState) => basketItem.itemid ?? state.basket_itemIDs[itemKey];
  const getSavedQuantity = (state: PharmacyState) => {
    if (isTemporary) return state.tempPrescriptionItemsQuantity[prescriptionID ?? '']?.[itemKey];
    const itemID = getItemID(state);
    if (itemID) return state.basket_itemInfo[itemID]?.quantity;
    const quantities = prescriptionID ? state.quantityPrescription : state.quantityNonPrescription;
    return quantities[itemKey];
  };
  const savedQuantity = useAppSelector((state) => getSavedQuantity(state.Pharmacy));

  const quantityKey = useAppSelector((state) => {
    const itemID = isTemporary ? undefined : getItemID(state.Pharmacy);
    return itemID ?? itemKey;
  });
  const pendingChange = useSyncExternalStore(pendingQuantities.subscribe, () => pendingQuantities.value[quantityKey]);
  /** The last change by this component. `pendingChange` can come from another component that shows the same item. */
  const [ownChange, setOwnChange] = useState<typeof pendingChange>();

  async function sendRemoval() {
    if (isTemporary) {
      store.dispatch(Pharmacy.removeItemFromTempPrescriptionItems({ key: itemKey, prescriptionID }));
      return;
    }
    await runInOrder(quantityKey, () => BasketService.removeItem(getItemID(store.getState().Pharmacy) ?? ''));
  }

  async function saveQuantity(quantity: number) {
    const pharmacyState = store.getState().Pharmacy;
    const isAlreadySaved = quantity === getSavedQuantity(pharmacyState) && !pharmacyState.isBasketOld;
    if (isAlreadySaved) return;
    await BasketService.updateItemQuantity(getItemID(pharmacyState) ?? '', { quantity });
  }

  /** If the patient cancels, the item gets its previous quantity again. */
  function confirmRemoval(previousChange: typeof pendingChange, clearPendingChange: () => void) {
    const keepItem = () => {
      clearPendingChange();
      // After a double press on "Delete", the previous quantity is 0, so don't restore it.
      if (previousChange?.quantity) action_updateQuantity(previousChange.quantity);
      onItemKept?.();
    };

    const pharmacyState = store.getState().Pharmacy;
    const isLastItem =
      !isTemporary &&
      !!prescriptionID &&
      wouldEmptyPrescription(prescriptionID, [getItemID(pharmacyState)], pharmacyState);
    if (isLastItem) {
      const onClose = (isRemoved: boolean) => {
        if (isRemoved) clearPendingChange();
        else keepItem();
      };
      const options = { disableBackgroundExit: true };
      return modals.push(removePrescriptionModal, { params: { prescriptionID, onClose }, options });
    }

    const removeItem = () =>
      sendRemoval().then(clearPendingChange, () => {
        showError('Failed to remove item');
        keepItem();
      });
    return modals.push(removeItemModal, { params: { basketItem, removeItem, onCancel: keepItem } });
  }

  /** The quantity 0 removes the item. */
  function action_updateQuantity(quantity: number, isTyped = false, onSaved?: () => void) {
    const change = { quantity };
    const previousChange = pendingQuantities.value[quantityKey];
    const isLatestChange = () => pendingQuantities.value[quantityKey] === change;
    const clearPendingChange = () => {
      if (isLatestChange()) pendingQuantities.set(omit(pendingQuantities.value, quantityKey));
    };
    setOwnChange(change);
    pendingQuantities.set({ ...pendingQuantities.value, [quantityKey]: change });
    markBasketAsSeen();

    if (quantity <= 0) return confirmRemoval(previousChange, clearPendingChange);
    if (isTemporary) {
      store.dispatch(Pharmacy.updateQuantityOfTempPrescriptionItem({ prescriptionID, key: itemKey, quantity }));
      clearPendingChange();
      return onSaved?.();
    }

    const saveIfLatest = async () => {
      if (isLatestChange()) await saveQuantity(quantity);
    };
    // Each attempt is queued separately, so that a newer change does not wait for all retries of this change.
    const attemptToSave = () => runInOrder(quantityKey, saveIfLatest);
    // This function also runs if the component unmounts during the delay, so that the last change is not lost.
    const saveWithRetry = async () => {
      try {
        // Stops waiting for the retries as soon as the patient changes the quantity again.
        await Promise.race([retryWithTimeout(attemptToSave, retryTimeoutMs), waitWhilePending(quantityKey, change)]);
        if (isLatestChange()) onSaved?.();
        return true;
      } catch {
        if (!isLatestChange()) return true;
        showError('Failed to update quantity');
        return false;
      } finally {
        clearPendingChange();
      }
    };
    saveAfterDelay(saveWithRetry, { isTyped });
  }

  return {
    savedQuantity,
    /** Unlike `savedQuantity`, includes a change that is not saved yet. */
    displayedQuantity: pendingChange?.quantity ?? savedQuantity,
    /** Whether a change by this component is being saved. */
    isLoading: !!pendingChange && pendingChange === ownChange,
    action_updateQuantity,
  };
}
