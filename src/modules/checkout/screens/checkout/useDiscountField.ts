import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type DiscountIDReference, type DiscountIDSet, Pharmacy } from '@/modules/orders/basket/actions';
import { ScreenNames } from '@/modules/pharmacy/routeNames';
import { getAllIDSets } from '@/modules/profiles/service';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';

import { formatDiscountSummary } from '../../formatDiscountSummary';
import { getUsableIDCards, type StoredIDSets } from '../../getUsableIDCards';
import { FormActions, useCanValidate, useCheckoutFormSelector } from './form';
import { selectIDCards, selectLocalIDCards } from './orderChoices';
import { fetchPlacedOrders } from './placedOrders';

const saveSelectedCards = (ids: DiscountIDReference[]) => store.dispatch(Pharmacy.setCheckoutCache({ ids }));

/** If the ID card was deleted, returns an empty list, which `flatMap` leaves out. */
function createDiscountIDSet({ profileid, idsetid }: DiscountIDReference, idSets: StoredIDSets): DiscountIDSet | [] {
  const idSet = idSets[profileid]?.[idsetid];
  if (!idSet) return [];
  const pictures = Object.values(idSet.ids ?? {});
  const ids = pictures.map(({ itemtype, uploadid = '', filename }) => ({ itemtype, uploadid, filename }));
  return { setid: idsetid, setname: idSet.name, ids };
}

/**
 * The field for the discount ID cards. If the cards can't be fetched, the patient can order without the default cards,
 * but not without cards that the patient has selected.
 */
export function useDiscountField() {
  const navigation = useNavigation();
  const { setFormField } = useContext(FormActions);
  const isValid = useCheckoutFormSelector((form) => form.discountIDs.valid);
  const currentCards = useAppSelector(selectIDCards, shallowEqual);
  const localCards = useAppSelector(selectLocalIDCards);
  const hasSelectedCards = useAppSelector((state) => !!state.Pharmacy.checkout.ids);
  const storedIDSets = useAppSelector((state) => state.Profile.idSets);
  useReturnTarget('discountIDs', saveSelectedCards);

  // The patient can change the ID cards on other screens.
  const idSets = useQuery(getAllIDSets, [], { refetchOnFocus: true });
  const areIDSetsFresh = idSets.isLoaded && !idSets.isBusy && !idSets.hasFailed;

  // The default ID cards come from a previous order. If this phone has no such order, fetch the account's orders.
  const needsPlacedOrders = !localCards && !!idSets.value?.length;
  const placedOrders = useQuery(fetchPlacedOrders, [], { enabled: needsPlacedOrders });
  const hasOrdersRequestFailed = needsPlacedOrders && placedOrders.isStale;
  // If the orders can't be fetched, don't wait any longer. The default ID cards then come from the stored orders.
  const areDefaultCardsReady = !needsPlacedOrders || placedOrders.isLoaded || hasOrdersRequestFailed;

  const canValidate = useCanValidate(areIDSetsFresh && areDefaultCardsReady, [currentCards, storedIDSets]);
  const usableCards = useMemo(
    () => (canValidate ? getUsableIDCards(currentCards, storedIDSets) : currentCards),
    [canValidate, currentCards, storedIDSets],
  );
  const areLocalCardsEmpty = localCards?.length === 0;
  const canOrderWithoutCards = areLocalCardsEmpty || (!hasSelectedCards && idSets.isStale);

  useEffect(() => {
    if (!canValidate) {
      setFormField('discountIDs', canOrderWithoutCards ? { value: [], valid: true } : { valid: null });
      return;
    }
    const value = usableCards.flatMap((card) => createDiscountIDSet(card, storedIDSets));
    setFormField('discountIDs', { value, valid: true });
    // Deselect the cards that `getUsableIDCards` has left out.
    if (hasSelectedCards && usableCards.length < currentCards.length) saveSelectedCards(usableCards);
  }, [canValidate, canOrderWithoutCards, hasSelectedCards, currentCards, usableCards, storedIDSets, setFormField]);

  const isSeniorCard = ({ profileid, idsetid }: DiscountIDReference) =>
    storedIDSets[profileid]?.[idsetid]?.idtype === 'sc';
  const seniorCardCount = usableCards.filter(isSeniorCard).length;

  const openIDCards = () => {
    const hasSavedCards = store.getState().Profile.idSetsIDs.length > 0;
    if (hasSavedCards) navigation.navigate(ScreenNames.PWDSelector, { discountIDs: usableCards });
    else navigation.navigate(ScreenNames.PWDSCForm);
  };

  return {
    summary: formatDiscountSummary({ sc: seniorCardCount, pwd: usableCards.length - seniorCardCount }),
    isLoading: !idSets.isLoaded || !isValid,
    hasFailed: idSets.hasFailed && (!idSets.isLoaded || currentCards.length > 0),
    retry: idSets.refresh,
    hasFailedToLoadPreviousCards: hasOrdersRequestFailed && !currentCards.length,
    retryPreviousCards: placedOrders.refresh,
    openIDCards,
  };
}
