import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type DiscountIDReference, type DiscountIDSet, Pharmacy } from '@/modules/orders/basket/actions';
import { ScreenNames } from '@/modules/pharmacy/routeNames';
import { getAllIDSets } from '@/modules/profiles/service';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';

import { formatDiscountSummary } from '../../formatDiscountSummary';
import { getUsableIDs, type StoredIDSets } from '../../getUsableIDs';
import { FormActions, useCanValidate, useCheckoutFormSelector } from './form';
import { selectDiscountIDs, selectLocalDiscountIDs } from './orderChoices';
import { fetchPlacedOrders } from './placedOrders';

const selectIDs = (ids: DiscountIDReference[]) => store.dispatch(Pharmacy.setCheckoutCache({ ids }));

/** If the discount ID was deleted, returns an empty list, which `flatMap` leaves out. */
function createDiscountIDSet({ profileid, idsetid }: DiscountIDReference, idSets: StoredIDSets): DiscountIDSet | [] {
  const idSet = idSets[profileid]?.[idsetid];
  if (!idSet) return [];
  const pictures = Object.values(idSet.ids ?? {});
  const ids = pictures.map(({ itemtype, uploadid = '', filename }) => ({ itemtype, uploadid, filename }));
  return { setid: idsetid, setname: idSet.name, ids };
}

/**
 * By default, the discount IDs of a previous order are selected. If they can't be loaded, the patient can order without
 * them. Discount IDs that the patient has selected must be loaded before the order.
 */
export function useDiscountField() {
  const navigation = useNavigation();
  const { setFormField } = useContext(FormActions);
  const isValid = useCheckoutFormSelector((form) => form.discountIDs.valid);
  const currentIDs = useAppSelector(selectDiscountIDs, shallowEqual);
  const localIDs = useAppSelector(selectLocalDiscountIDs);
  const hasSelectedIDs = useAppSelector((state) => !!state.Pharmacy.checkout.ids);
  const storedIDSets = useAppSelector((state) => state.Profile.idSets);
  useSelectorResult('discountIDs', selectIDs);

  // The patient can change the discount IDs on other screens.
  const idSets = useQuery(getAllIDSets, [], { refetchOnFocus: true });
  const areIDSetsFresh = idSets.isLoaded && !idSets.isBusy && !idSets.hasFailed;

  // After a new sign-in, this phone has no previous orders, so fetch the account's orders.
  const needsPlacedOrders = !localIDs && !!idSets.value?.length;
  const placedOrders = useQuery(fetchPlacedOrders, [], { enabled: needsPlacedOrders });
  const hasOrdersRequestFailed = needsPlacedOrders && placedOrders.isStale;
  // If the orders can't be fetched, don't wait any longer. The default discount IDs then come from the stored orders.
  const areDefaultIDsReady = !needsPlacedOrders || placedOrders.isLoaded || hasOrdersRequestFailed;

  const canValidate = useCanValidate(areIDSetsFresh && areDefaultIDsReady, [currentIDs, storedIDSets]);
  const discountIDs = useMemo(
    () => (canValidate ? getUsableIDs(currentIDs, storedIDSets) : currentIDs),
    [canValidate, currentIDs, storedIDSets],
  );
  const areLocalIDsEmpty = localIDs?.length === 0;
  const canOrderWithoutIDs = areLocalIDsEmpty || (!hasSelectedIDs && idSets.isStale);

  useEffect(() => {
    if (!canValidate) {
      setFormField('discountIDs', canOrderWithoutIDs ? { value: [], valid: true } : { valid: null });
      return;
    }
    const value = discountIDs.flatMap((discountID) => createDiscountIDSet(discountID, storedIDSets));
    setFormField('discountIDs', { value, valid: true });
    // Deselect discount IDs that `getUsableIDs` has left out.
    if (hasSelectedIDs && discountIDs.length < currentIDs.length) selectIDs(discountIDs);
  }, [canValidate, canOrderWithoutIDs, hasSelectedIDs, currentIDs, discountIDs, storedIDSets, setFormField]);

  const isSeniorID = ({ profileid, idsetid }: DiscountIDReference) =>
    storedIDSets[profileid]?.[idsetid]?.idtype === 'sc';
  const seniorIDCount = discountIDs.filter(isSeniorID).length;

  const openIDs = () => {
    const hasSavedIDs = store.getState().Profile.idSetsIDs.length > 0;
    if (hasSavedIDs) navigation.navigate(ScreenNames.PWDSelector, { discountIDs });
    else navigation.navigate(ScreenNames.PWDSCForm);
  };

  return {
    summary: formatDiscountSummary({ sc: seniorIDCount, pwd: discountIDs.length - seniorIDCount }),
    isLoading: !idSets.isLoaded || !isValid,
    hasFailed: idSets.hasFailed && (!idSets.isLoaded || currentIDs.length > 0),
    retry: idSets.refresh,
    /** Whether no IDs are selected, because the account's orders could not be fetched. */
    areLastOrderIDsMissing: hasOrdersRequestFailed && !currentIDs.length,
    retryLastOrderIDs: placedOrders.refresh,
    openIDs,
  };
}
