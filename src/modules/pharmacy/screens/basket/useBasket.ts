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

import { sendQuantities } from '../../products/waitingQuantities';
import { ScreenNames } from '../../routeNames';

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

  /** Nobody orders what they haven't seen. */
  async function isAsShown() {
    if (!hasFailed) return true;
    try {
      await BasketService.learnBasket();
    } catch {
      return tellError('Your basket could not be loaded.');
    }
    // A refresh without news leaves the very same one.
    return store.getState().Pharmacy.basket === basket;
  }

  const [checkOut, isCheckingOut] = useOnePress(async () => {
    await endTyping();
    const isAsked = modals.getStack().length > 0;
    if (isAsked || !(await isAsShown())) return;
    if (isEmpty || splitByNeed(basket).missing.length)
      tellError('Please attach prescriptions for your prescribed meds.');
    else if ((await sendQuantities()) && navigation.isFocused()) navigation.navigate(ScreenNames.CheckoutInfo);
  });

  const isReady = isKnown || hasFailed;
  return {
    ...{ basket, isEmpty, isKnown, isReady, hasFailed, isRefetching, checkOut, isCheckingOut },
    refetch: () => refetch(),
  };
}
