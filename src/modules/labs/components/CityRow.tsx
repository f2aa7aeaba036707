import { useNavigation } from '@react-navigation/native';
import Buildings from '@tabler/icons/outline/building-community.svg';

import { ListSelection } from '@/components/inputs/ListSelection';
import type { City } from '@/modules/selectors/cities/cities';
import { formatCity } from '@/modules/selectors/cities/formatCity';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { SelectorRequest } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { Language } from '@/texts/Language';

import { RowIcon } from './parts';

type Props = { city?: City | null; valid?: boolean | null; request: SelectorRequest; errorTie?: object };

export function CityRow({ city, valid, request, errorTie }: Props) {
  const navigation = useNavigation();
  const dataType = ExpectedDataTypes.HomeServiceCityAndProvinces;
  const open = () => navigation.navigate(ScreenNames.ItemSelector, { ...request, dataType, currentValue: city });
  return (
    <ListSelection
      value={city}
      valid={valid !== false}
      icon={<RowIcon drawing={Buildings} />}
      title={formatCity(city)}
      placeHolder="Select City"
      errorTie={errorTie}
      onPress={open}
      actionTitle={Language.get('txt137')}
      actionOnPress={open}
    />
  );
}
