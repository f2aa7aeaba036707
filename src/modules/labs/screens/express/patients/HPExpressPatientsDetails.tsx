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

  const setFormData = (formID: string, formData: FormData, valid: boolean | null) =>
    setField((held) => {
      const entries: ExpressPatient[] = held?.value ?? [];
      const value = entries.map((entry) => (entry.formID === formID ? { formID, formData, valid } : entry));
      const isPending = value.some((entry) => entry.valid === null);
      return { value, valid: isPending ? null : value.length > 0 && value.every((entry) => entry.valid) };
    });

  return field?.value?.map((entry) => (
    <PatientDetailsForm key={entry.formID} {...entry} setFormData={setFormData} presses={field.presses} />
  ));
}
