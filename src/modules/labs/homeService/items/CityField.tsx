import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ItemResult, SetItemValue } from '@/modules/forms/types';
import { type City, capitalRegion } from '@/modules/selectors/cities/cities';
import { formatCity } from '@/modules/selectors/cities/formatCity';
import { ScreenNames } from '@/modules/selectors/routeNames';

import { CityRow } from '../../components/CityRow';
import { useItemReturnTarget, validateCurrentValue } from '../../items/helpers';

const isServiceable = ({ region }: City) => region === capitalRegion;

/** The city of the patient's home. Opens an alert if the laboratory doesn't visit patients there. */
export function RenderItem__CityFieldHomeService(props: ItemProps<CustomItem<City>>) {
  const { item, errorAriaProps } = props;
  const navigation = useNavigation();
  const returnTarget = useItemReturnTarget(props);

  const handleNewCity = useEffectEvent((city: City) => {
    // A city from a saved draft isn't validated yet.
    validateCurrentValue(props);
    if (isServiceable(city)) return;
    navigation.navigate('Modal__GenericSimpleAlertModal', {
      __modifierKey: 'UnserviceableArea',
      type: 'homeservice',
      subtitle: formatCity(city),
      item: city,
    });
  });
  useEffect(() => {
    if (item.value) handleNewCity(item.value);
  }, [item.value]);

  return <CityRow city={item.value} valid={item.valid} returnTarget={returnTarget} errorAriaProps={errorAriaProps} />;
}

RenderItem__CityFieldHomeService.__validator = ({ value: city }: CustomItem<City>) => ({
  valid: city ? isServiceable(city) : null,
  validatorErrorMessage: city ? 'Unserviceable area' : undefined,
});

RenderItem__CityFieldHomeService.__screenParamsHandler = (setItem: SetItemValue, result: ItemResult) => {
  const isFromCityList = result.__selectorSource === ScreenNames.ItemSelector;
  const selectedCity = isFromCityList && result.value?.[0];
  if (selectedCity) setItem(selectedCity);
  return Boolean(selectedCity);
};
