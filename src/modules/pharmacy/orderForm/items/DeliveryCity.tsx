/*
 * Adds a check to the general `CityField`: does a pharmacy deliver this order to the selected
 * city? The validator answers it from the partners and coupon flags in `sharedData`, and stays
 * undecided while data is missing. The component validates again when `sharedData` changes, and
 * opens a notice when the answer turns negative.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import type { ItemProps, Validator } from '@/modules/forms/types';
import { ModalKeys, ScreenName } from '@/modules/modals/simpleAlert/constants';
import { NoSupportedPharmacy__PharmacyObject } from '@/modules/orders/constants';
import { getFinalPharmacyObjectByForm } from '@/modules/orders/pharmacyRules';
import { formatCity } from '@/modules/selectors/cities/formatCity';

import { CityField, type CityItem } from '../../components/CityField';
import type { SharedData } from '../definition';

/** A form field for the delivery city. Shows a notice if no pharmacy delivers the order there. */
export function RenderItem__CityFieldMedicineOrders(props: ItemProps<CityItem, SharedData>) {
  const { item, setValue: createSetter, targetData, sharedData } = props;
  const navigation = useNavigation();

  // Set the same city again to validate it, because its validity depends on `sharedData`.
  const validateCity = useEffectEvent((_sharedData: SharedData) => {
    if (!item.value) return;
    const setCity = createSetter(targetData, item.id);
    setCity(item.value);
  });
  // Runs on mount and for each new `sharedData` object. `validateCity` is an effect event, so a
  // change of the city alone does not run it.
  useEffect(() => validateCity(sharedData), [sharedData]);

  const arePartnersLoaded = sharedData.partnersData.length > 0;
  // `valid` is undefined while the answer is unknown, so only an explicit false counts.
  const isUnserviceable = !!item.value && item.valid === false && arePartnersLoaded;
  // Starts with the state of the first render. A city that is already known to be unserviceable at
  // that point opens no notice; only a later change to unserviceable does.
  const wasUnserviceableRef = useRef(isUnserviceable);
  const showNotice = useEffectEvent(() =>
    navigation.navigate(ScreenName, {
      __modifierKey: ModalKeys.UnserviceableArea,
      subtitle: formatCity(item.value),
      item: item.value ?? undefined,
      type: 'pharmacy',
    }),
  );
  const isFocused = useIsFocused();
  useEffect(() => {
    // The ref is not updated without focus. If the city becomes unserviceable while another screen
    // is in front, the change is still noticed when the focus returns.
    if (!isFocused) return;
    if (isUnserviceable && !wasUnserviceableRef.current) showNotice();
    wasUnserviceableRef.current = isUnserviceable;
  }, [isUnserviceable, isFocused]);

  return <CityField {...props} />;
}

const validator: Validator<CityItem, SharedData> = ({ value: city }, _defaultValidator, _formData, sharedData) => {
  const { partnersData, hasDefaultRedeemables, hasSaxenda } = sharedData;
  // Until the partner pharmacies are loaded, the app does not know whether one of them delivers to the city.
  if (!city || !partnersData.length) return { valid: undefined, validatorErrorMessage: undefined };
  // The same function selects the pharmacy in `useProcessingPharmacy`, so this check and the
  // selection follow the same rules.
  const { partnercode } = getFinalPharmacyObjectByForm(partnersData, city, hasDefaultRedeemables, hasSaxenda);
  const isCityServiceable = partnercode !== NoSupportedPharmacy__PharmacyObject.partnercode;
  return { valid: isCityServiceable, validatorErrorMessage: isCityServiceable ? undefined : 'Unserviceable area' };
};

RenderItem__CityFieldMedicineOrders.__screenParamsHandler = CityField.__screenParamsHandler;
RenderItem__CityFieldMedicineOrders.__validator = validator;
