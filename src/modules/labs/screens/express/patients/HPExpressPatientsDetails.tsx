import { RequiredFieldsNote } from '@/components/widgets/RequiredFieldsNote';
import { useFormField } from '@/modules/forms/fieldKit/contexts';
import type { FormData } from '@/modules/forms/fieldKit/types';

import type { ExpressPatient } from '../../../express/expressForm';
import { FieldNames } from '../../../express/fieldNames';
import { StepPage } from '../StepPage';
import { PatientDetailsForm } from './PatientDetailsForm';

export const HPExpressPatientsDetails = () => (
  <StepPage>
    <RequiredFieldsNote />
    <PatientsField fieldName={FieldNames.patients} />
  </StepPage>
);

function PatientsField({ fieldName }: { fieldName: string }) {
  const { field, setField } = useFormField<ExpressPatient[]>(fieldName);

  const setFormData = (formID: string, formData: FormData, valid: boolean) =>
    setField((held) => {
      const entries: ExpressPatient[] = held?.value ?? [];
      const value = entries.map((entry) => (entry.formID === formID ? { formID, formData, valid } : entry));
      return { value, valid: value.length > 0 && value.every((entry) => entry.valid) };
    });
  const onPending = () => {
    if (field?.valid !== null) setField({ valid: null });
  };

  return field?.value?.map((entry) => (
    <PatientDetailsForm key={entry.formID} {...entry} {...{ setFormData, onPending }} presses={field.presses} />
  ));
}
