import { NavigationContext, useNavigation } from '@react-navigation/native';
import FlaskIcon from '@tabler/icons/outline/flask.svg';
import PaperclipIcon from '@tabler/icons/outline/paperclip.svg';
import TestTubeIcon from '@tabler/icons/outline/test-pipe.svg';
import { useId } from 'react';
import { View } from 'react-native';

import { ListSelection } from '@/components/inputs/ListSelection';
import { store } from '@/core/store/store';
import { useFormField } from '@/modules/forms/fieldKit/contexts';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { ItemResult } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { MediaResult } from '@/modules/selectors/types';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';
import { Language } from '@/texts/Language';

import { RowIcon } from '../../../components/parts';
import { SelectedItemCard } from '../../../components/SelectedItemCard';
import {
  createAttachmentItem,
  createLabRequestItem,
  createTestsField,
  getItemKey,
  HPETestItemTypes,
  type LabRequestItem,
  type TestItem,
} from '../../../express/testItems';
import type { LabRequest } from '../../../labRequests';
import { IndividualLabRequestItem } from './IndividualLabRequestItem';
import { Price } from './TestRow';

type SelectorResult = Partial<ItemResult> & MediaResult & LabRequest;

const isLabTest = (item: TestItem) => item.__itemType === HPETestItemTypes.labTest;

/** The tests of one patient: tests from the catalogue, doctors' lab requests, and uploaded lab requests. */
export function PatientHPExpressTests({ fieldName }: { fieldName?: string }) {
  const navigation = useNavigation();
  const { field, setField } = useFormField<TestItem[]>(fieldName);
  const items = field?.value ?? [];

  // Several items can change before the next render, so update the latest items instead of `items`.
  const updateItems = (getNewItems: (latestItems: TestItem[]) => TestItem[]) =>
    setField((latestField) => {
      const newItems = getNewItems(latestField?.value ?? []);
      return createTestsField(newItems);
    });
  const removeItem = (removedItem: TestItem) => {
    const removedKey = getItemKey(removedItem);
    updateItems((latestItems) => latestItems.filter((item) => getItemKey(item) !== removedKey));
  };
  const replaceItem = (newItem: LabRequestItem) => {
    const replacedKey = getItemKey(newItem);
    updateItems((latestItems) => latestItems.map((item) => (getItemKey(item) === replacedKey ? newItem : item)));
  };

  // The list of tests returns the selection in a route param with this name.
  const resultParamName = useId();
  const returnTarget = useReturnTarget<SelectorResult>(resultParamName, (result) =>
    updateItems((latestItems) => addSelectorResult(latestItems, result)),
  );
  const openTestList = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      ...returnTarget,
      dataType: ExpectedDataTypes.HPExpressTests,
      title: Language.get('txt135'),
      willGoBack: true,
      currentValue: items.filter(isLabTest).map(({ id }) => id),
      returnSelectedTarget: true,
      selectedTargetID: 'id',
    });

  const renderItem = (item: TestItem) => {
    const key = getItemKey(item);
    const handleRemove = () => removeItem(item);
    switch (item.__itemType) {
      case HPETestItemTypes.labRequest:
        return <IndividualLabRequestItem key={key} item={item} onChange={replaceItem} onRemove={handleRemove} />;
      case HPETestItemTypes.labTest:
        return (
          <SelectedItemCard key={key} icon={TestTubeIcon} title={item.title} onRemove={handleRemove}>
            <Price amount={item.price} isFaint={item.available === false} />
          </SelectedItemCard>
        );
      default:
        return <SelectedItemCard key={key} icon={PaperclipIcon} title="Attached file" onRemove={handleRemove} />;
    }
  };

  return (
    <View style={{ gap: 10 }}>
      {/* Each lab request fetches its tests, and retries only while its screen is focused. With the navigation of the whole
          booking, the screen also counts as focused in the later steps. */}
      <NavigationContext value={navigation.getParent()}>{items.map(renderItem)}</NavigationContext>
      <ListSelection
        icon={<RowIcon icon={FlaskIcon} />}
        placeHolder={items.length ? 'Select more test' : 'Select a test'}
        subtitle="Upload a document or select from catalog"
        valid={field?.valid}
        onPress={openTestList}
      />
    </View>
  );
}

/** Adds the tests or the lab request that the patient has selected on another screen. */
function addSelectorResult(items: TestItem[], result: SelectorResult): TestItem[] {
  const { __selectorSource, __viewerSource, dataType, value: selection = [], mediaPayload: upload } = result;
  if (upload) return [...items, createAttachmentItem(upload)];

  const isFromTestCatalog = dataType === ExpectedDataTypes.HPExpressTests;
  if (isFromTestCatalog) return updateLabTests(items, selection as string[]);

  const isFromLabRequestList = dataType === ExpectedDataTypes.LabTests;
  if (isFromLabRequestList) return attachLabRequest(items, selection[0] as LabRequest);

  // The file viewer returns the fields of the lab request directly in the result, not in `value`.
  const isFromFileViewer = Boolean(__viewerSource) && !__selectorSource;
  if (isFromFileViewer) return attachLabRequest(items, result);

  return items;
}

function attachLabRequest(items: TestItem[], labRequest?: LabRequest): TestItem[] {
  if (!labRequest) return items;
  const isAttached = items.some((item) => !isLabTest(item) && item.uploadid === labRequest.uploadid);
  return isAttached ? items : [...items, createLabRequestItem(labRequest)];
}

/** Replaces the lab tests in `items` with the newly selected ones. The lab requests stay in the list. */
function updateLabTests(items: TestItem[], selectedIDs: string[]): TestItem[] {
  const { catalogDetails } = store.getState().HPExpress;
  const selectedTests = selectedIDs.flatMap((id) => catalogDetails[id] ?? []);
  const labTests = selectedTests.map((test) => ({ ...test, __itemType: HPETestItemTypes.labTest }));
  const labRequests = items.filter((item) => !isLabTest(item));
  return [...labTests, ...labRequests];
}
