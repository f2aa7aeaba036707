import { NavigationContext, useNavigation } from '@react-navigation/native';
import Flask from '@tabler/icons/outline/flask.svg';
import Paperclip from '@tabler/icons/outline/paperclip.svg';
import TestPipe from '@tabler/icons/outline/test-pipe.svg';
import { useId } from 'react';
import { View } from 'react-native';

import { ListSelection } from '@/components/inputs/ListSelection';
import { store } from '@/core/store/store';
import { useFormField } from '@/modules/forms/fieldKit/contexts';
import { ExpectedDataTypes } from '@/modules/selectors/items/constants';
import type { ItemResult } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { MediaResult } from '@/modules/selectors/types';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';
import { Language } from '@/texts/Language';

import { ChosenPanel } from '../../../components/ChosenPanel';
import { RowIcon } from '../../../components/parts';
import {
  attachmentItem,
  HPETestItemTypes,
  keyOf,
  type RequestItem,
  requestItem,
  type TestItem,
  testsField,
} from '../../../express/testItems';
import type { LabRequestRecord } from '../../../labRequests';
import { IndividualLabRequestItem } from './IndividualLabRequestItem';
import { Price } from './TestRow';

type Answer = Partial<ItemResult> & MediaResult & LabRequestRecord;

const isTest = (item: TestItem) => item.__itemType === HPETestItemTypes.labTest;

/** What one patient is tested for: tests from the catalogue, doctors' requests and uploaded ones. */
export function PatientHPExpressTests({ fieldName }: { fieldName?: string }) {
  const navigation = useNavigation();
  const { field, setField } = useFormField<TestItem[]>(fieldName);
  const items = field?.value ?? [];

  // On the list as it is then: several requests load side by side.
  const change = (changed: (held: TestItem[]) => TestItem[]) =>
    setField((held) => testsField(changed(held?.value ?? [])));
  const removeItem = (item: TestItem) => change((held) => held.filter((one) => keyOf(one) !== keyOf(item)));
  const updateItem = (item: RequestItem) =>
    change((held) => held.map((one) => (keyOf(one) === keyOf(item) ? item : one)));

  const request = useSelectorResult<Answer>(useId(), (answer) => change((held) => withAnswer(held, answer)));
  const addNewTest = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      ...request,
      dataType: ExpectedDataTypes.HPExpressTests,
      title: Language.get('txt135'),
      willGoBack: true,
      currentValue: items.filter(isTest).map(({ id }) => id),
      returnSelectedTarget: true,
      selectedTargetID: 'id',
    });

  function rowOf(item: TestItem) {
    const [key, onRemove] = [keyOf(item), () => removeItem(item)];
    if (item.__itemType === HPETestItemTypes.labRequest) {
      return <IndividualLabRequestItem key={key} itemObj={item} onChange={updateItem} onRemove={onRemove} />;
    }
    if (!isTest(item)) return <ChosenPanel key={key} icon={Paperclip} title="Attached file" onRemove={onRemove} />;
    return (
      <ChosenPanel key={key} icon={TestPipe} title={item.title} onRemove={onRemove}>
        <Price amount={item.price} isFaint={item.available === false} />
      </ChosenPanel>
    );
  }

  return (
    <View style={{ gap: 10 }}>
      {/* Else what a request lacks would no longer be read once the patient has gone on to the next step. */}
      <NavigationContext value={navigation.getParent()}>{items.map(rowOf)}</NavigationContext>
      <ListSelection
        icon={<RowIcon drawing={Flask} />}
        placeHolder={items.length ? 'Select more test' : 'Select a test'}
        subtitle="Upload a document or select from catalog"
        valid={field?.valid}
        onPress={addNewTest}
      />
    </View>
  );
}

/** The catalogue, the list of requests, its file viewer and the media chooser all answer here. */
function withAnswer(items: TestItem[], answer: Answer): TestItem[] {
  const { __selectorSource, __viewerSource, dataType, value = [], mediaPayload } = answer;
  if (mediaPayload) return [...items, attachmentItem(mediaPayload)];
  if (dataType === ExpectedDataTypes.HPExpressTests) return updateLabTests(items, value as string[]);
  if (dataType === ExpectedDataTypes.LabTests) return attachLabRequest(items, value[0] as LabRequestRecord);
  return !__selectorSource && __viewerSource ? attachLabRequest(items, answer) : items;
}

function attachLabRequest(items: TestItem[], request?: LabRequestRecord): TestItem[] {
  const isNew = request && !items.some((item) => !isTest(item) && item.uploadid === request.uploadid);
  return isNew ? [...items, requestItem(request)] : items;
}

function updateLabTests(items: TestItem[], ids: string[]): TestItem[] {
  const { catalogDetails } = store.getState().HPExpress;
  const tests = ids.flatMap((id) => catalogDetails[id] ?? []);
  return [
    ...tests.map((test) => ({ ...test, __itemType: HPETestItemTypes.labTest })),
    ...items.filter((item) => !isTest(item)),
  ];
}
