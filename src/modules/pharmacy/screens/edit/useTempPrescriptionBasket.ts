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
import { type Change, changesBetween, productKeyOf, restorablesOf } from './changes';
import { useBreakdown } from './useBreakdown';

const none: BasketItem[] = [];
const saveFailed = 'Some items could not be saved. Please try again.';

function send({ type, item }: Change, prescriptionID: string): Promise<unknown> {
  const { itemid = '', quantity = 1 } = item;
  if (type === 'remove') return BasketService.removeItem(itemid, { refresh: false });
  if (type === 'update') return BasketService.updateItemQuantity(itemid, { quantity });
  return BasketService.addItemToBasket(item, quantity, prescriptionID);
}

/** A copy of a prescription's lines to edit. The basket changes only when the copy is saved. */
export function useTempPrescriptionBasket(prescriptionID: string) {
  const navigation = useNavigation();
  const detailsIn = ({ basket }: PharmacyState) => findPrescription(basket, prescriptionID);
  const details = useAppSelector((state) => detailsIn(state.Pharmacy));
  const saved = details?.items ?? none;
  const tempBasket = useAppSelector((state) => state.Pharmacy.tempPrescriptionItems[prescriptionID] ?? none);
  const quantities = useAppSelector((state) => state.Pharmacy.tempPrescriptionItemsQuantity[prescriptionID]);
  const edited = tempBasket.map((item) => ({ ...item, quantity: quantities?.[getItemKey(item, prescriptionID)] ?? 1 }));
  const breakdown = useBreakdown(details);

  // What the copy was made of, and the products that a save has sent since.
  const [origin, setOrigin] = useState<BasketItem[]>();
  const [sentProducts] = useState(() => new Set<string>());
  const wasShown = (item: BasketItem) =>
    sentProducts.has(productKeyOf(item)) || !!origin?.some(({ itemid }) => itemid === item.itemid);

  const copy = (items: BasketItem[]) => {
    store.dispatch(Pharmacy.createTempPrescriptionItems({ prescriptionID, items }));
    setOrigin(items);
  };
  const follow = useEffectEvent((items: BasketItem[]) => {
    if (!origin || !changesBetween(origin, edited, () => true).length) copy(items);
  });
  useLayoutEffect(() => follow(saved), [saved]);

  const changes = changesBetween(saved, edited, wasShown);
  const takesAllOut = () => {
    const removed = changes.map(({ item }) => item.itemid);
    return !edited.length && wouldEmptyPrescription(prescriptionID, removed, store.getState().Pharmacy);
  };

  const refetch = () => BasketService.getBasket().catch(() => {});

  const [saveTempProductsToBasket, isLoading] = useAsyncAction(async () => {
    try {
      // Against an old basket, what has been added already would be added once more.
      await BasketService.ensureBasketLoaded();
      // These lines are wanted now in place of the whole file.
      if (edited.length && detailsIn(store.getState().Pharmacy)?.partial === false)
        await BasketService.updatePrescription(prescriptionID, { partial: true });
    } catch {
      return showError(saveFailed);
    }

    const current = detailsIn(store.getState().Pharmacy);
    let hasFailed = !current;
    for (const change of current ? changesBetween(current.items, edited, wasShown) : []) {
      if (change.type === 'add') sentProducts.add(productKeyOf(change.item));
      await send(change, prescriptionID).catch(() => {
        hasFailed = true;
      });
    }

    await refetch();
    if (hasFailed) {
      if (detailsIn(store.getState().Pharmacy)) return showError(saveFailed);
      if (navigation.isFocused()) openBasket(navigation);
      return showError('This prescription is no longer in your basket.');
    }
    if (navigation.isFocused()) {
      store.dispatch(Pharmacy.clearTempPrescriptionItems());
      openBasket(navigation, { prescriptionID });
    }
    // Once the basket is in front, and takes the messages.
    setTimeout(() => showSuccess('Items successfully added to the prescription'));
  });

  const restorables = restorablesOf(breakdown.lines, edited, breakdown.profiles ?? {});
  function restoreItems() {
    for (const { product, line } of restorables) {
      const { quantity = 1, profileid = product.catalogid } = product;
      store.dispatch(
        line
          ? Pharmacy.updateQuantityOfTempPrescriptionItem({
              prescriptionID,
              key: getItemKey(line, prescriptionID),
              quantity,
            })
          : Pharmacy.addItemToTempPrescriptionItems({ prescriptionID, product: { ...product, profileid }, quantity }),
      );
    }
    showSuccess(restorables.length ? 'Items successfully restored' : 'Nothing to restore');
  }

  return {
    prescriptionID,
    details,
    tempBasket,
    /** The same with the quantities that the patient chose. */
    edited,
    hasDifferences: changes.length > 0 || (details?.partial === false && edited.length > 0),
    takesAllOut,
    undoAll: () => copy(saved),
    saveTempProductsToBasket,
    /** Whether the doctor's list, of which they are made, has yet to come. */
    awaitsRestorables: breakdown.isAwaited,
    restorableItems: restorables.map(({ product }) => product),
    restoreItems,
    isReady: !!origin,
    isLoading,
  };
}

export type TempBasket = ReturnType<typeof useTempPrescriptionBasket>;

export const Context_EditPrescriptionSection = createContext({} as TempBasket);
