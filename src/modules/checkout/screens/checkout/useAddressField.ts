import { useNavigation } from '@react-navigation/native';
import { useContext, useEffect, useMemo, useState } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { ModalKeys } from '@/modules/modals/simpleAlert/constants';
import type { AddressEntry } from '@/modules/orders/addressBook/schemas';
import { AddressBookService } from '@/modules/orders/addressBook/service';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { formatCity } from '@/modules/selectors/cities/formatCity';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { ItemResult } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';

import { addressValidator, unserviceableMessage } from './addressValidator';
import { FormActions, useCanValidate, useCheckoutFormSelector } from './form';
import { selectDeliveryAddress } from './orderChoices';

const serviceType = 'pharmacy';

/** Prevents a second notice that the pharmacy doesn't deliver to this address. */
const markNoticeAsShown = (addressID?: string) => {
  store.dispatch(Pharmacy.setCheckoutCache({ unserviceableNotif: addressID }));
};

export function useAddressField() {
  const navigation = useNavigation();
  const { setFormField } = useContext(FormActions);
  const partnercode = useCheckoutFormSelector((form) => form.partnerObj.value?.partnercode);
  const coupons = useCheckoutFormSelector((form) => form.coupons.value);

  const address = useAppSelector(selectDeliveryAddress);
  const selectorParams = useReturnTarget<ItemResult<AddressEntry>>('SR/CheckoutInfo', ({ value: [selectedAddress] }) =>
    store.dispatch(Pharmacy.setCheckoutCache({ address: selectedAddress?._id })),
  );

  // Show no notice for the initial address, even if the pharmacy doesn't deliver there.
  const [initialAddressID] = useState(address?._id);
  useEffect(() => markNoticeAsShown(initialAddressID), [initialAddressID]);
  const addressBook = useQuery(AddressBookService.getAllEntries, []);
  // If the request fails, a stored address can still be used.
  const isLoaded = addressBook.isLoaded || (addressBook.hasFailed && !!address);

  const canValidate = useCanValidate(isLoaded, [address, partnercode, coupons]);
  const field = useMemo(
    () => (canValidate ? addressValidator(address, partnercode, coupons) : { valid: null, errorMessage: '' }),
    [canValidate, address, partnercode, coupons],
  );
  useEffect(() => setFormField('address', field), [field, setFormField]);

  const lastNoticeAddressID = useAppSelector((state) => state.Pharmacy.checkout.unserviceableNotif);
  const isFocused = useIsFocused();
  const isUnserviceable = field.errorMessage === unserviceableMessage;
  const shouldShowNotice = isFocused && isUnserviceable && address?._id !== lastNoticeAddressID;
  useEffect(() => {
    if (!shouldShowNotice) return;
    markNoticeAsShown(address?._id);
    navigation.navigate('Modal__GenericSimpleAlertModal', {
      __modifierKey: ModalKeys.UnserviceableArea,
      subtitle: formatCity(address?.city) || 'selected area',
      type: serviceType,
    });
  }, [shouldShowNotice, address, navigation]);

  function selectAddress() {
    const hasSavedAddresses = store.getState().AddressBook.entriesInfo.list.length > 0;
    if (!address && !hasSavedAddresses) {
      return navigation.navigate('AddressBookEntry', { ...selectorParams, serviceType });
    }
    navigation.navigate(
      ScreenNames.ItemSelector,
      {
        ...selectorParams,
        dataType: ExpectedDataTypes.AddressBook,
        currentValue: address?._id ?? '',
        serviceType,
      },
      { pop: true },
    );
  }

  return {
    address,
    isLoading: field.valid == null,
    isInvalid: field.valid === false,
    hasFailed: addressBook.isStale && !address,
    retry: addressBook.refresh,
    selectAddress,
  };
}
