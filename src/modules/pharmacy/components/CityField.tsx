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

/** A form's row for any city of the country. */
export function CityField({ item, targetData, sourceRequest, errorTie }: ItemProps<CityItem>) {
  const navigation = useNavigation();
  const { key, name } = useRoute();
  const open = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: ExpectedDataTypes.CitiesAndProvinces,
      __sourceRequest: sourceRequest(),
      prevState: { key, name },
      currentValue: item.value,
      extraScreenParams: { targetData, fieldName: item.id },
    });
  return (
    <ListSelection
      icon={<Buildings aria-hidden width={28} height={28} color={Theme.Colors.brand.primary} strokeWidth={1.5} />}
      value={item.value || undefined}
      title={formatCity(item.value)}
      placeHolder="Select City"
      valid={item.valid}
      actionTitle={Language.get('txt137')}
      onPress={open}
      actionOnPress={open}
      errorTie={errorTie}
    />
  );
}

const screenParamsHandler: ScreenParamsHandler<CityItem> = (write, { __selectorSource, value }) => {
  if (__selectorSource !== ScreenNames.ItemSelector || !value?.[0]) return false;
  write(value[0]);
  return true;
};

/** Without a city there is no verdict: the form is held up, and no error shows. */
const validator: Validator<CityItem> = ({ value }) => ({ valid: value ? true : undefined });

CityField.__screenParamsHandler = screenParamsHandler;
CityField.__validator = validator;
