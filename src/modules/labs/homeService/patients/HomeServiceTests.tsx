import { useNavigation } from '@react-navigation/native';
import FlaskIcon from '@tabler/icons/outline/flask.svg';
import TestTubeIcon from '@tabler/icons/outline/test-pipe.svg';
import { View } from 'react-native';

import { ListSelection } from '@/components/inputs/ListSelection';
import { Text } from '@/components/text/StyledText';
import { formatMoney } from '@/core/money';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ItemResult, SetItemValue } from '@/modules/forms/types';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { Language } from '@/texts/Language';

import { RowIcon } from '../../components/parts';
import { SelectedItemCard } from '../../components/SelectedItemCard';
import { hasItemError, useItemReturnTarget, validateNonEmptyList } from '../../items/helpers';

/** The tests that one patient has selected from the catalogue. The value contains their ids. */
export function RenderItem__HomeServiceTests(props: ItemProps<CustomItem<string[]>>) {
  const { item, setValue: createSetter, targetData } = props;
  const navigation = useNavigation();
  const returnTarget = useItemReturnTarget(props);
  const { defaultCatalog, catalogDetails } = useAppSelector((state) => state.HomeService);
  const testIDs = item.value ?? [];

  const openTestList = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      ...returnTarget,
      dataType: ExpectedDataTypes.HomeServiceTests,
      title: Language.get('txt135'),
      willGoBack: true,
      currentValue: testIDs,
      returnSelectedTarget: true,
      selectedTargetID: 'id',
    });
  const removeTest = (removedID: string) => {
    const remainingIDs = testIDs.filter((testID) => testID !== removedID);
    const setTestIDs = createSetter(targetData, item.id);
    setTestIDs(remainingIDs);
  };

  return (
    <View style={{ gap: 10 }}>
      {testIDs.map((testID) => {
        const test = catalogDetails[testID];
        return (
          <SelectedItemCard key={testID} icon={TestTubeIcon} title={test?.title} onRemove={() => removeTest(testID)}>
            <Text xClass="Body3" numberOfLines={2}>
              {test?.price ? formatMoney(test.price) : 'To be determined'}
            </Text>
          </SelectedItemCard>
        );
      })}
      {testIDs.length < defaultCatalog.length && (
        <ListSelection
          icon={<RowIcon icon={FlaskIcon} />}
          placeHolder={testIDs.length ? 'Select more test' : 'Select a test'}
          subtitle={Language.get('txt1373')}
          valid={!hasItemError(props)}
          onPress={openTestList}
        />
      )}
    </View>
  );
}

RenderItem__HomeServiceTests.__validator = validateNonEmptyList;
RenderItem__HomeServiceTests.__screenParamsHandler = (
  setItem: SetItemValue,
  { __selectorSource, value: selectedIDs }: ItemResult,
) => {
  const isFromTestList = __selectorSource === ScreenNames.ItemSelector && Array.isArray(selectedIDs);
  if (isFromTestList) setItem(selectedIDs);
  return isFromTestList;
};
