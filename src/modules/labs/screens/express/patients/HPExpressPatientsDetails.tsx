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

  const updatePatient = (formID: string, formData: FormData, isValid: boolean | null) =>
    setField((latestField) => {
      const previousPatients: ExpressPatient[] = latestField?.value ?? [];
      const patients = previousPatients.map((patient) =>
        patient.formID === formID ? { formID, formData, valid: isValid } : patient,
      );
      const isValidationPending = patients.some(({ valid }) => valid === null);
      const areAllValid = patients.length > 0 && patients.every(({ valid }) => valid);
      return { value: patients, valid: isValidationPending ? null : areAllValid };
    });

  return field?.value?.map((patient) => (
    <PatientDetailsForm
      key={patient.formID}
      {...patient}
      updatePatient={updatePatient}
      failedContinueCount={field.failedContinueCount}
    />
  ));
}
