import { createRef, useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { logPress } from '@/core/logging/logging';
import { uuid } from '@/core/uuid';
import type { FormComponentProps } from '@/modules/forms/engine/types';
import { FormComponent } from '@/modules/forms/FormComponent';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { FormItems, ItemProps, PositionRef } from '@/modules/forms/types';

import { RemoveButton } from '../../components/parts';
import type { LabRequestRecord } from '../../labRequests';
import type { TestRule } from '../definition';
import { defaultData, getFormOrder, type PatientEntry } from './fields';

type Own = {
  /** What each patient's form has last reported, by the entry's id. */
  validForms?: Partial<Record<string, boolean>>;
  fieldRules?: { tests?: TestRule };
  /** The first patient starts with these. */
  labRequests?: LabRequestRecord[];
};

export type PatientsItem = CustomItem<PatientEntry[], Own>;

const AnalyticsID = {
  add: 'HomeServicePatients_AddMorePatientLink',
  remove: 'HomeServicePatients_RemovePatientButton',
};

/** Everybody who is tested at one address, each with a form of their own. */
export function RenderItem__PatientDetails(props: ItemProps<PatientsItem, { testid?: string[] }>) {
  const { item, setValue, targetData, getFormData, sharedData } = props;
  const write = setValue(targetData, item.id);
  // Several forms may report in one moment.
  const latest = () => {
    const { value, validForms = {} } = getFormData()[item.id] as PatientsItem;
    return { entries: value ?? [], validForms };
  };

  const addItem = (labRequests?: LabRequestRecord[]) =>
    write([...latest().entries, { id: uuid(), data: defaultData(sharedData.testid, labRequests) }]);
  const begin = useEffectEvent(() => {
    if (!latest().entries.length) addItem(item.labRequests);
  });
  useEffect(() => begin(), []);

  const addPatient = () => {
    logPress(AnalyticsID.add);
    addItem();
  };
  const updateItem = (id: string, changed: FormItems) =>
    write(latest().entries.map((entry) => (entry.id === id ? { id, data: { ...entry.data, ...changed } } : entry)));
  const updateFormValidity = (id: string, valid?: boolean) => {
    const { entries, validForms } = latest();
    if (validForms[id] !== valid) write(entries, { validForms: { ...validForms, [id]: valid } });
  };
  const deleteItem = (id: string) => {
    logPress(AnalyticsID.remove);
    const { entries, validForms } = latest();
    const others = entries.filter((entry) => entry.id !== id);
    write(others, { validForms: { ...validForms, [id]: undefined } });
  };

  // All patients' items have the same ids, so the page learns the places of one patient only.
  const firstInvalid = item.value?.find(({ id }) => !item.validForms?.[id]);
  const inSight = { invalidItemsReporting: (ids: string[]) => props.invalidItemsReporting?.(ids, item.id) };

  return (
    <View style={styles.patients}>
      {item.value?.map((entry, index) => (
        <PatientDetailsForm
          key={entry.id}
          {...(entry === firstInvalid ? inSight : unplaced)}
          index={index}
          formName={entry.id}
          data={entry.data}
          order={getFormOrder(item.fieldRules?.tests)}
          onDataChange={updateItem}
          onFormValidityCheck={(validity) => updateFormValidity(entry.id, validity[entry.id])}
          onRemove={() => deleteItem(entry.id)}
        />
      ))}
      <Touchable onPress={addPatient} style={styles.add}>
        <Text xClass={['Hyperlink2', 'dodgerblue']}>Add more patients</Text>
      </Touchable>
    </View>
  );
}

RenderItem__PatientDetails.__validator = ({ value, validForms }: PatientsItem) => ({
  valid: !!value?.length && value.every(({ id }) => validForms?.[id] === true),
});

const nowhere: PositionRef = createRef();
const unplaced = { positionRefCreator: () => nowhere };

function PatientDetailsForm({
  index,
  onRemove,
  ...form
}: FormComponentProps & { index: number; onRemove: () => void }) {
  return (
    <>
      {index > 0 && <DashDivider />}
      <View style={styles.heading}>
        <Headings heading={index ? `Patient ${index + 1} Details` : 'Patient Details'} />
        {index > 0 && <RemoveButton what={`patient ${index + 1}`} onRemove={onRemove} />}
      </View>
      <FormComponent {...form} targetData={form.formName} rowGap={10} marksWithOuterForm />
    </>
  );
}

const styles = StyleSheet.create({
  patients: { gap: 20 },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  add: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 36 },
});
