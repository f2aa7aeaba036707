import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ItemResult, SetItem } from '@/modules/forms/types';
import { type City, capitalRegion } from '@/modules/selectors/cities/cities';
import { formatCity } from '@/modules/selectors/cities/formatCity';
import { ScreenNames } from '@/modules/selectors/routeNames';

import { CityRow } from '../../components/CityRow';
import { useItemRequest } from '../../items/helpers';

const isServed = ({ region }: City) => region === capitalRegion;

export function RenderItem__CityFieldHomeService(props: ItemProps<CustomItem<City>>) {
  const { item, setValue, targetData, errorTie } = props;
  const navigation = useNavigation();
  const request = useItemRequest(props);

  const check = useEffectEvent((city: City) => {
    // One that comes from the draft has no verdict yet.
    setValue(targetData, item.id)(city);
    if (isServed(city)) return;
    navigation.navigate('Modal__GenericSimpleAlertModal', {
      __modifierKey: 'UnserviceableArea',
      type: 'homeservice',
      subtitle: formatCity(city),
      item: city,
    });
  });
  useEffect(() => {
    if (item.value) check(item.value);
  }, [item.value]);

  return <CityRow city={item.value} valid={item.valid} {...{ request, errorTie }} />;
}

RenderItem__CityFieldHomeService.__validator = ({ value }: CustomItem<City>) => ({
  valid: value ? isServed(value) : null,
  validatorErrorMessage: value ? 'Unserviceable area' : undefined,
});

RenderItem__CityFieldHomeService.__screenParamsHandler = (write: SetItem, answer: ItemResult) => {
  const city = answer.__selectorSource === ScreenNames.ItemSelector && answer.value?.[0];
  if (city) write(city);
  return Boolean(city);
};
