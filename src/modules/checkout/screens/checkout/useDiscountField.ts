import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { useRead } from '@/core/reading/useRead';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type DiscountIDReference, type DiscountIDSet, Pharmacy } from '@/modules/orders/basket/actions';
import { ScreenNames } from '@/modules/pharmacy/routeNames';
import { getAllIDSets } from '@/modules/profiles/service';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';

import { formatDiscountSummary } from '../../formatDiscountSummary';
import { getUsableIDs, type StoredIDSets } from '../../getUsableIDs';
import { FormActions, useCheckoutFormSelector, useIsSettled } from './form';
import { selectDiscountIDs, selectLocalDiscountIDs } from './orderChoices';
import { fetchPlacedOrders } from './placedOrders';

const select = (ids: DiscountIDReference[]) => store.dispatch(Pharmacy.setCheckoutCache({ ids }));

function asSent({ profileid, idsetid: setid }: DiscountIDReference, idSets: StoredIDSets): DiscountIDSet | [] {
  const set = idSets[profileid]?.[setid];
  if (!set) return [];
  const pictures = Object.values(set.ids ?? {});
  const ids = pictures.map(({ itemtype, uploadid = '', filename }) => ({ itemtype, uploadid, filename }));
  return { setid, setname: set.name, ids };
}

/**
 * The discount IDs that go with the order. Those of the last one are only offered: once a failure to read them lasts, the
 * order may go without them, but not without one that was chosen for it.
 */
export function useDiscountField() {
  const navigation = useNavigation();
  const { setFormField } = useContext(FormActions);
  const valid = useCheckoutFormSelector((form) => form.discountIDs.valid);
  const references = useAppSelector(selectDiscountIDs, shallowEqual);
  const known = useAppSelector(selectLocalDiscountIDs);
  const areChosen = useAppSelector((state) => !!state.Pharmacy.checkout.ids);
  const idSets = useAppSelector((state) => state.Profile.idSets);
  useSelectorResult('discountIDs', select);

  // Another screen may have changed them, and not learnt how they are now.
  const sets = useRead(getAllIDSets, [], { refetchOnFocus: true });
  // The account's orders tell of the last one where this phone doesn't, as after each new sign-in.
  const isLastWanted = !known && !!sets.value?.length;
  const orders = useRead(fetchPlacedOrders, [], { enabled: isLastWanted });
  // If that fails for long, the orders that are known will do.
  const isLastMissing = isLastWanted && orders.isStale;
  const isLastKnown = !isLastWanted || orders.isLoaded || isLastMissing;
  const areFresh = sets.isLoaded && !sets.isBusy && !sets.hasFailed;
  const isSettled = useIsSettled(areFresh && isLastKnown, references, idSets);
  const discountIDs = useMemo(
    () => (isSettled ? getUsableIDs(references, idSets) : references),
    [isSettled, references, idSets],
  );
  const canLack = known?.length === 0 || (!areChosen && sets.isStale);

  useEffect(() => {
    if (!isSettled) return setFormField('discountIDs', canLack ? { value: [], valid: true } : { valid: null });
    setFormField('discountIDs', { value: discountIDs.flatMap((one) => asSent(one, idSets)), valid: true });
    if (areChosen && discountIDs.length < references.length) select(discountIDs);
  }, [isSettled, canLack, areChosen, references, discountIDs, idSets, setFormField]);

  const sc = discountIDs.filter(({ profileid, idsetid }) => idSets[profileid]?.[idsetid]?.idtype === 'sc').length;
  return {
    summary: formatDiscountSummary({ sc, pwd: discountIDs.length - sc }),
    isLoading: !sets.isLoaded || !valid,
    hasFailed: sets.hasFailed && (!sets.isLoaded || references.length > 0),
    load: sets.refresh,
    isLastMissing: isLastMissing && !references.length,
    loadLast: orders.refresh,
    choose: () =>
      store.getState().Profile.idSetsIDs.length
        ? navigation.navigate(ScreenNames.PWDSelector, { discountIDs })
        : navigation.navigate(ScreenNames.PWDSCForm),
  };
}
