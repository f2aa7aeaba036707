/*
 * Shows the selected city as a row and opens the city list when the patient presses it. The row
 * keeps no state: the current city goes to the list as a route param, and the parent has to pass
 * the new one back in through `city`.
 */
import { useNavigation } from '@react-navigation/native';
import BuildingsIcon from '@tabler/icons/outline/building-community.svg';

import { ListSelection } from '@/components/inputs/ListSelection';
import type { City } from '@/modules/selectors/cities/cities';
import { formatCity } from '@/modules/selectors/cities/formatCity';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { ReturnTarget } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { Language } from '@/texts/Language';

import { RowIcon } from './parts';

type Props = {
  city?: City | null;
  /**
   * Only `false` shows the row as invalid. `null` and `undefined`, as before any validation, count
   * as valid.
   */
  valid?: boolean | null;
  /** The screen and the route param to which the city list returns the selected city. */
  returnTarget: ReturnTarget;
  /** Accessibility props that connect the row with its error message. */
  errorAriaProps?: object;
};

export function CityRow({ city, valid, returnTarget, errorAriaProps }: Props) {
  const navigation = useNavigation();
  // `dataType` and `currentValue` come after the spread, so `returnTarget` can't override them.
  const openCityList = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      ...returnTarget,
      dataType: ExpectedDataTypes.HomeServiceCityAndProvinces,
      currentValue: city,
    });
  return (
    <ListSelection
      value={city}
      valid={valid !== false}
      icon={<RowIcon icon={BuildingsIcon} />}
      title={formatCity(city)}
      placeHolder="Select City"
      errorAriaProps={errorAriaProps}
      onPress={openCityList}
      actionTitle={Language.get('txt137')}
      actionOnPress={openCityList}
    />
  );
}
