import { useNavigation, useRoute } from '@react-navigation/native';
import Buildings from '@tabler/icons/outline/building-community.svg';

import { ListSelection } from '@/components/inputs/ListSelection';
import { Theme } from '@/components/theme/Theme';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ScreenParamsHandler, Validator } from '@/modules/forms/types';
import type { City } from '@/modules/orders/constants';
import { formatCity } from '@/modules/selectors/cities/formatCity';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { Language } from '@/texts/Language';

export type CityItem = CustomItem<City>;

/** A form field for any city in the Philippines. */
export function CityField({ item, targetData, sourceRequest, errorAriaProps }: ItemProps<CityItem>) {
  const navigation = useNavigation();
  const { key: routeKey, name: routeName } = useRoute();
  const openCitySelector = () => {
    // With these params, the selector returns the city to this field of the form.
    const returnParams = {
      __sourceRequest: sourceRequest(),
      prevState: { key: routeKey, name: routeName },
      extraScreenParams: { targetData, fieldName: item.id },
    };
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: ExpectedDataTypes.CitiesAndProvinces,
      currentValue: item.value,
      ...returnParams,
    });
  };
  return (
    <ListSelection
      icon={<Buildings aria-hidden width={28} height={28} color={Theme.Colors.brand.primary} strokeWidth={1.5} />}
      value={item.value || undefined}
      title={formatCity(item.value)}
      placeHolder="Select City"
      valid={item.valid}
      actionTitle={Language.get('txt137')}
      onPress={openCitySelector}
      actionOnPress={openCitySelector}
      errorAriaProps={errorAriaProps}
    />
  );
}

const screenParamsHandler: ScreenParamsHandler<CityItem> = (setCity, { __selectorSource, value: selectedCities }) => {
  const city = selectedCities?.[0];
  if (__selectorSource !== ScreenNames.ItemSelector || !city) return false;
  setCity(city);
  return true;
};

/** With `valid: undefined`, the patient can't continue without a city, but sees no error yet. */
const validator: Validator<CityItem> = ({ value: city }) => ({ valid: city ? true : undefined });

CityField.__screenParamsHandler = screenParamsHandler;
CityField.__validator = validator;
