/*
 * Gives the basket screen its data, its loading state and its checkout action. The basket itself
 * lives in the store: fetches and syncs go through `BasketService`, and the hook reads the outcome
 * back from the store. Checkout is a chain of awaited steps that stops at the first problem, and
 * it checks again after its waits that the patient is still on the screen.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Keyboard, TextInput } from 'react-native';

import { useTimeout } from '@/core/hooks/timers';
import { useActionWhenFocused } from '@/core/hooks/useActionWhenFocused';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useModalController } from '@/core/modalStack/contexts';
import type { RouteParamsOf } from '@/core/navigation/Route';
import { useRetry } from '@/core/reading/useRetry';
import { showError, showMessage } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { FilesData } from '@/modules/files/provider/FilesData';
import { needsPrescription } from '@/modules/orders/basket/items';
import { basketIsEmpty } from '@/modules/orders/basket/prices';
import type { BasketRecord } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { basketChangedMessage } from '../../messages';
import { savePendingQuantities } from '../../products/pendingQuantities';
import { hasSeenCurrentBasket, markBasketAsSeen } from '../../products/seenBasket';
import { ScreenNames } from '../../routeNames';
import { createNotInBasketMessage } from './ItemsNotInBasketYet';

export const minLoadingMs = 400;

/**
 * Splits the same list as `getOverTheCounterItems` with the opposite test, so each entry of
 * `nonprescription` lands in exactly one of the two results. If 2 of 5 entries need a
 * prescription, this returns those 2 and the other function returns 3.
 */
export const getItemsMissingPrescription = ({ nonprescription: itemsWithoutPrescription }: BasketRecord) =>
  itemsWithoutPrescription.filter(({ profileObject }) => needsPrescription(profileObject));

export const getOverTheCounterItems = ({ nonprescription: itemsWithoutPrescription }: BasketRecord) =>
  itemsWithoutPrescription.filter(({ profileObject }) => !needsPrescription(profileObject));

const maxWaitFrames = 10;

/**
 * Waits until the text field has lost focus, for at most `maxWaitFrames`. If the quantity in the field is 0, the app
 * then asks whether to remove the item.
 */
async function closeKeyboard() {
  Keyboard.dismiss();
  for (let frameCount = 0; frameCount < maxWaitFrames; frameCount += 1) {
    const focusedTextField = TextInput.State.currentlyFocusedInput?.();
    if (!focusedTextField) return;
    // Losing focus is not immediate, so the loop checks once per frame. At 60 frames per second,
    // 10 frames take about 170 ms, after which checkout goes on even if a field still has focus.
    await new Promise(requestAnimationFrame);
  }
}

/**
 * Reads the store directly, because it runs after an await, when the basket captured by the hook's
 * render may be outdated. The order of the checks decides which message wins if several apply:
 * items not in the basket yet, then a changed basket, then missing prescriptions.
 */
function getCheckoutError(): string | undefined {
  const { basket, awaitedItems: itemsNotInBasketYet } = store.getState().Pharmacy;
  if (itemsNotInBasketYet.length > 0) return createNotInBasketMessage(itemsNotInBasketYet);
  if (!hasSeenCurrentBasket()) return basketChangedMessage;

  const missingPrescriptionMessage = 'Please attach prescriptions for your prescribed meds.';
  // The checkout button is normally hidden if the basket is empty, so this case needs no other message.
  if (basketIsEmpty(basket)) return missingPrescriptionMessage;
  const isPrescriptionMissing = getItemsMissingPrescription(basket).length > 0;
  return isPrescriptionMissing ? missingPrescriptionMessage : undefined;
}

export function useBasket({ snackbar }: NonNullable<RouteParamsOf<'Pharmacy/Basket'>> = {}) {
  const navigation = useNavigation();
  const modals = useModalController();
  const basket = useAppSelector((state) => state.Pharmacy.basket);
  const hasFailed = useAppSelector((state) => state.Pharmacy.isBasketOld);
  const isEmpty = basketIsEmpty(basket);
  // Before the first fetch, the basket has no account.
  const hasBeenFetched = basket.accountid !== '';
  // After an error, the stored basket can be empty although the patient has items in the basket.
  const mayMissItems = isEmpty && hasFailed;
  const canShowBasket = hasBeenFetched && !mayMissItems;

  // A rejected fetch is swallowed here, and the screen learns about failure from `isBasketOld` in
  // the store instead.
  const fetchBasket = () => BasketService.getBasket().catch(() => {});
  const [refetch, isRefetching] = useAsyncAction(fetchBasket);
  useActionWhenFocused(refetch);
  // Retries call `fetchBasket` rather than `refetch`, so they run outside the action that
  // `isRefetching` tracks.
  useRetry(hasFailed, fetchBasket);

  const refresh = FilesData.useValue((files) => files.func__Refresh);
  // The effect event lets the effect below run once on mount without listing `refresh` as a
  // dependency.
  const refreshFiles = useEffectEvent(refresh);
  useEffect(() => void refreshFiles(), []);

  const showRouteMessage = () => {
    if (snackbar) showMessage(snackbar);
    // Clearing the param keeps the message from showing again when the screen is rendered or
    // visited later.
    navigation.setParams({ snackbar: undefined } as never);
  };
  useTimeout(minLoadingMs, showRouteMessage, !!snackbar);

  const [checkOut, isCheckingOut] = useAsyncAction(async () => {
    await closeKeyboard();
    // An open modal counts as leaving the basket. This is a function because the answer can change
    // during each await.
    const isBasketFocused = () => navigation.isFocused() && modals.getStack().length === 0;
    if (!isBasketFocused()) return;
    // Must come before the sync. The seen check in `getCheckoutError` runs after it, so a change
    // brought in by the sync can still be noticed.
    markBasketAsSeen();
    const syncError = await BasketService.syncBasket().catch(() => 'Your basket could not be loaded.');
    if (!isBasketFocused()) return;

    // An error from the sync ends checkout before the store is checked, since those checks would
    // judge a basket that may be out of date.
    const checkoutError = syncError || getCheckoutError();
    if (checkoutError) {
      showError(checkoutError);
      return;
    }
    const areQuantitiesSaved = await savePendingQuantities();
    if (areQuantitiesSaved && isBasketFocused()) navigation.navigate(ScreenNames.CheckoutInfo);
  });

  // `isReady` is also true after a failure, so the screen needn't wait for a basket that didn't
  // arrive. An empty basket with `hasFailed` set gives `isReady` true but `canShowBasket` false.
  return {
    basket,
    isEmpty,
    canShowBasket,
    isReady: canShowBasket || hasFailed,
    hasFailed,
    isRefetching,
    refetch,
    checkOut,
    isCheckingOut,
  };
}
