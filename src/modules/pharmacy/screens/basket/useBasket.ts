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
import { isAsSeen, noteSeen } from '../../products/seenBasket';
import { sendQuantities } from '../../products/waitingQuantities';
import { ScreenNames } from '../../routeNames';
import { notThereYet } from './AwaitedItems';

export const pause = 400;

/** The lines outside of prescriptions: those that need one, and the others. */
export const splitByNeed = ({ nonprescription }: BasketRecord) => ({
  missing: nonprescription.filter(({ profileObject }) => needsPrescription(profileObject)),
  others: nonprescription.filter(({ profileObject }) => !needsPrescription(profileObject)),
});

/** On a phone a field hears of it a moment later. Only then does it report a typed 0. */
async function endTyping() {
  Keyboard.dismiss();
  for (let frame = 0; frame < 10 && TextInput.State.currentlyFocusedInput?.(); frame += 1)
    await new Promise(requestAnimationFrame);
}

export function useBasket({ snackbar }: NonNullable<RouteParamsOf<'Pharmacy/Basket'>> = {}) {
  const navigation = useNavigation();
  const modals = useModalController();
  const basket = useAppSelector((state) => state.Pharmacy.basket);
  const hasFailed = useAppSelector((state) => state.Pharmacy.isBasketOld);
  const isEmpty = basketIsEmpty(basket);
  // The store starts out with a basket that belongs to nobody, and an empty one may have been filled since.
  const isKnown = basket.accountid !== '' && !(isEmpty && hasFailed);

  const load = () => BasketService.getBasket().catch(() => {});
  const [refetch, isRefetching] = useAsyncAction(load);
  useActionWhenFocused(refetch);
  useRetry(hasFailed, load);

  const refreshFiles = useEffectEvent(FilesData.useValue((files) => files.func__Refresh));
  useEffect(() => void refreshFiles(), []);

  const tell = () => {
    if (snackbar) showMessage(snackbar);
    navigation.setParams({ snackbar: undefined } as never);
  };
  useTimeout(pause, tell, !!snackbar);

  const [checkOut, isCheckingOut] = useAsyncAction(async () => {
    await endTyping();
    const isFocused = () => navigation.isFocused() && !modals.getStack().length;
    if (!isFocused()) return;
    noteSeen();
    const problem = await BasketService.syncBasket().catch(() => 'Your basket could not be loaded.');
    if (!isFocused()) return;

    const now = store.getState().Pharmacy;
    if (problem) showError(problem);
    else if (now.awaitedItems.length) showError(notThereYet(now.awaitedItems));
    else if (!isAsSeen()) showError(basketChangedMessage);
    else if (basketIsEmpty(now.basket) || splitByNeed(now.basket).missing.length)
      showError('Please attach prescriptions for your prescribed meds.');
    else if ((await sendQuantities()) && isFocused()) navigation.navigate(ScreenNames.CheckoutInfo);
  });

  const isReady = isKnown || hasFailed;
  return {
    ...{ basket, isEmpty, isKnown, isReady, hasFailed, isRefetching, checkOut, isCheckingOut },
    refetch: () => refetch(),
  };
}
