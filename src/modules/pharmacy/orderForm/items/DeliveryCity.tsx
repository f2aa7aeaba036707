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

/** A city to which a pharmacy delivers this order. */
export function RenderItem__CityFieldMedicineOrders(props: ItemProps<CityItem, SharedData>) {
  const { item, setValue, targetData, sharedData } = props;
  const navigation = useNavigation();

  // The coupons and the partners decide too, and may have changed since the city was chosen.
  const checkAgain = useEffectEvent((_against: SharedData) => item.value && setValue(targetData, item.id)(item.value));
  useEffect(() => void checkAgain(sharedData), [sharedData]);

  const isRefused = !!item.value && item.valid === false && sharedData.partnersData.length > 0;
  const wasRefused = useRef(isRefused);
  const tell = useEffectEvent(() =>
    navigation.navigate(ScreenName, {
      __modifierKey: ModalKeys.UnserviceableArea,
      subtitle: formatCity(item.value),
      item: item.value ?? undefined,
      type: 'pharmacy',
    }),
  );
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    if (isRefused && !wasRefused.current) tell();
    wasRefused.current = isRefused;
  }, [isRefused, isFocused]);

  return <CityField {...props} />;
}

const validator: Validator<CityItem, SharedData> = ({ value }, _standard, _formData, shared) => {
  const { partnersData, hasDefaultRedeemables, hasSaxenda } = shared;
  // Whether a pharmacy delivers there is known once the partners are.
  if (!value || !partnersData.length) return { valid: undefined, validatorErrorMessage: undefined };
  const { partnercode } = getFinalPharmacyObjectByForm(partnersData, value, hasDefaultRedeemables, hasSaxenda);
  const valid = partnercode !== NoSupportedPharmacy__PharmacyObject.partnercode;
  return { valid, validatorErrorMessage: valid ? undefined : 'Unserviceable area' };
};

RenderItem__CityFieldMedicineOrders.__screenParamsHandler = CityField.__screenParamsHandler;
RenderItem__CityFieldMedicineOrders.__validator = validator;
