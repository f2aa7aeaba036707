import { useNavigation } from '@react-navigation/native';
import Flask from '@tabler/icons/outline/flask.svg';
import TestPipe from '@tabler/icons/outline/test-pipe.svg';
import { View } from 'react-native';

import { ListSelection } from '@/components/inputs/ListSelection';
import { Text } from '@/components/text/StyledText';
import { formatMoney } from '@/core/money';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ItemResult, SetItem } from '@/modules/forms/types';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { Language } from '@/texts/Language';

import { ChosenPanel } from '../../components/ChosenPanel';
import { RowIcon } from '../../components/parts';
import { holdsAny, isMissing, useItemRequest } from '../../items/helpers';

/** The tests that one patient has chosen from the catalogue, by their ids. */
export function RenderItem__HomeServiceTests(props: ItemProps<CustomItem<string[]>>) {
  const { item, setValue, targetData } = props;
  const navigation = useNavigation();
  const request = useItemRequest(props);
  const { defaultCatalog, catalogDetails } = useAppSelector((state) => state.HomeService);
  const ids = item.value ?? [];

  const choose = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      ...request,
      dataType: ExpectedDataTypes.HomeServiceTests,
      title: Language.get('txt135'),
      willGoBack: true,
      currentValue: ids,
      returnSelectedTarget: true,
      selectedTargetID: 'id',
    });
  const remove = (id: string) => setValue(targetData, item.id)(ids.filter((other) => other !== id));

  return (
    <View style={{ gap: 10 }}>
      {ids.map((id) => (
        <ChosenPanel key={id} icon={TestPipe} title={catalogDetails[id]?.title} onRemove={() => remove(id)}>
          <Text xClass="Body3" numberOfLines={2}>
            {catalogDetails[id]?.price ? formatMoney(catalogDetails[id].price) : 'To be determined'}
          </Text>
        </ChosenPanel>
      ))}
      {ids.length < defaultCatalog.length && (
        <ListSelection
          icon={<RowIcon drawing={Flask} />}
          placeHolder={ids.length ? 'Select more test' : 'Select a test'}
          subtitle={Language.get('txt1373')}
          valid={!isMissing(props)}
          onPress={choose}
        />
      )}
    </View>
  );
}

RenderItem__HomeServiceTests.__validator = holdsAny;
RenderItem__HomeServiceTests.__screenParamsHandler = (write: SetItem, { __selectorSource, value }: ItemResult) => {
  const isSelection = __selectorSource === ScreenNames.ItemSelector && Array.isArray(value);
  if (isSelection) write(value);
  return isSelection;
};
