import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Keyboard, TextInput } from 'react-native';

import { useAfter } from '@/core/hooks/timers';
import { useActionWhenFocused } from '@/core/hooks/useActionWhenFocused';
import { useOnePress } from '@/core/hooks/useOnePress';
import { useModalController } from '@/core/modalStack/contexts';
import type { RouteParamsOf } from '@/core/navigation/Route';
import { useTryAgain } from '@/core/reading/useTryAgain';
import { showMessage, tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { FilesData } from '@/modules/files/provider/FilesData';
import { needsPrescription } from '@/modules/orders/basket/items';
import { basketIsEmpty } from '@/modules/orders/basket/prices';
import type { BasketRecord } from '@/modules/orders/basket/replies';
import { BasketService } from '@/modules/orders/basket/service';

import { basketChanged } from '../../messages';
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
  const [refetch, isRefetching] = useOnePress(load);
  useActionWhenFocused(refetch);
  useTryAgain(hasFailed, load);

  const refreshFiles = useEffectEvent(FilesData.useValue((files) => files.func__Refresh));
  useEffect(() => void refreshFiles(), []);

  const tell = () => {
    if (snackbar) showMessage(snackbar);
    navigation.setParams({ snackbar: undefined } as never);
  };
  useAfter(pause, tell, !!snackbar);

  const [checkOut, isCheckingOut] = useOnePress(async () => {
    await endTyping();
    const isInFront = () => navigation.isFocused() && !modals.getStack().length;
    if (!isInFront()) return;
    noteSeen();
    const problem = await BasketService.settle().catch(() => 'Your basket could not be loaded.');
    if (!isInFront()) return;

    const now = store.getState().Pharmacy;
    if (problem) tellError(problem);
    else if (now.awaitedItems.length) tellError(notThereYet(now.awaitedItems));
    else if (!isAsSeen()) tellError(basketChanged);
    else if (basketIsEmpty(now.basket) || splitByNeed(now.basket).missing.length)
      tellError('Please attach prescriptions for your prescribed meds.');
    else if ((await sendQuantities()) && isInFront()) navigation.navigate(ScreenNames.CheckoutInfo);
  });

  const isReady = isKnown || hasFailed;
  return {
    ...{ basket, isEmpty, isKnown, isReady, hasFailed, isRefetching, checkOut, isCheckingOut },
    refetch: () => refetch(),
  };
}
