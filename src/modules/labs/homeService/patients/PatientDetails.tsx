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
import type { LabRequest } from '../../labRequests';
import type { TestRule } from '../constants';
import { defaultData, getFormOrder, type PatientEntry } from './fields';

type PatientsItemFields = {
  /** Whether the form of each patient is valid, by the id of the `PatientEntry`. */
  validForms?: Partial<Record<string, boolean>>;
  fieldRules?: { tests?: TestRule };
  /** The initial lab requests of the first patient. */
  labRequests?: LabRequest[];
};

export type PatientsItem = CustomItem<PatientEntry[], PatientsItemFields>;

const AnalyticsID = {
  add: 'HomeServicePatients_AddMorePatientLink',
  remove: 'HomeServicePatients_RemovePatientButton',
};

/** The patients who are tested in one home visit. Each patient has a separate form. */
export function RenderItem__PatientDetails(props: ItemProps<PatientsItem, { testid?: string[] }>) {
  const { item, setValue: createSetter, targetData, getFormData, sharedData } = props;
  const setPatients = createSetter(targetData, item.id);
  // Several forms can report changes before the next render, so `item` can be outdated.
  const getLatestItem = () => {
    const { value: patients, validForms = {} } = getFormData()[item.id] as PatientsItem;
    return { patients: patients ?? [], validForms };
  };

  const addPatient = (labRequests?: LabRequest[]) => {
    const newPatient = { id: uuid(), data: defaultData(sharedData.testid, labRequests) };
    setPatients([...getLatestItem().patients, newPatient]);
  };
  const addFirstPatient = useEffectEvent(() => {
    const hasPatients = getLatestItem().patients.length > 0;
    if (!hasPatients) addPatient(item.labRequests);
  });
  useEffect(() => addFirstPatient(), []);

  const handleAddPress = () => {
    logPress(AnalyticsID.add);
    addPatient();
  };
  const updatePatient = (id: string, changedItems: FormItems) => {
    const { patients } = getLatestItem();
    const updatedPatients = patients.map((patient) =>
      patient.id === id ? { id, data: { ...patient.data, ...changedItems } } : patient,
    );
    setPatients(updatedPatients);
  };
  const updateFormValidity = (id: string, isValid?: boolean) => {
    const { patients, validForms } = getLatestItem();
    const hasChanged = validForms[id] !== isValid;
    if (hasChanged) setPatients(patients, { validForms: { ...validForms, [id]: isValid } });
  };
  const removePatient = (id: string) => {
    logPress(AnalyticsID.remove);
    const { patients, validForms } = getLatestItem();
    const remainingPatients = patients.filter((patient) => patient.id !== id);
    setPatients(remainingPatients, { validForms: { ...validForms, [id]: undefined } });
  };

  // The forms of all patients have the same field ids, so only one form can report its errors to the page.
  const firstInvalidPatient = item.value?.find(({ id }) => !item.validForms?.[id]);
  const reportingProps = {
    invalidItemsReporting: (invalidIDs: string[]) => props.invalidItemsReporting?.(invalidIDs, item.id),
  };

  return (
    <View style={styles.patients}>
      {item.value?.map((patient, index) => (
        <PatientDetailsForm
          key={patient.id}
          {...(patient === firstInvalidPatient ? reportingProps : nonReportingProps)}
          index={index}
          formName={patient.id}
          data={patient.data}
          order={getFormOrder(item.fieldRules?.tests)}
          onDataChange={updatePatient}
          onFormValidityCheck={(validity) => updateFormValidity(patient.id, validity[patient.id])}
          onRemove={() => removePatient(patient.id)}
        />
      ))}
      <Touchable onPress={handleAddPress} style={styles.addButton}>
        <Text xClass={['Hyperlink2', 'dodgerblue']}>Add more patients</Text>
      </Touchable>
    </View>
  );
}

RenderItem__PatientDetails.__validator = ({ value: patients, validForms }: PatientsItem) => ({
  valid: !!patients?.length && patients.every(({ id }) => validForms?.[id] === true),
});

const unusedPositionRef: PositionRef = createRef();
const nonReportingProps = { positionRefCreator: () => unusedPositionRef };

type PatientDetailsFormProps = FormComponentProps & { index: number; onRemove: () => void };

function PatientDetailsForm({ index, onRemove, ...formProps }: PatientDetailsFormProps) {
  const isFirstPatient = index === 0;
  const patientNumber = index + 1;
  return (
    <>
      {!isFirstPatient && <DashDivider />}
      <View style={styles.heading}>
        <Headings heading={isFirstPatient ? 'Patient Details' : `Patient ${patientNumber} Details`} />
        {!isFirstPatient && <RemoveButton contentName={`patient ${patientNumber}`} onRemove={onRemove} />}
      </View>
      <FormComponent {...formProps} targetData={formProps.formName} rowGap={10} showsErrorsOnParentSubmit />
    </>
  );
}

const styles = StyleSheet.create({
  patients: { gap: 20 },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  addButton: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 36 },
});
