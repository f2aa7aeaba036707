/*
 * Shows a form for each patient of an express booking and gathers their results in one form field.
 * Each form reports its changes through `updatePatient`, which replaces that patient in the array
 * and works out whether the whole field is valid.
 */
import { RequiredFieldsNote } from '@/components/widgets/RequiredFieldsNote';
import { useFormField } from '@/modules/forms/fieldKit/contexts';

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

/** Returns null while the validation of a patient's form is pending. */
function areAllPatientsValid(patients: ExpressPatient[]): boolean | null {
  // Pending comes first: one null among valid and invalid patients gives null, not false.
  if (patients.some(({ valid }) => valid === null)) return null;
  // `every` returns true for an empty array, so the length check is what makes a booking without
  // patients invalid.
  return patients.length > 0 && patients.every(({ valid }) => valid);
}

function PatientsField({ fieldName }: { fieldName: string }) {
  const { field, setField } = useFormField<ExpressPatient[]>(fieldName);

  // Starts from the latest field, not the rendered one, so that updates from two forms in quick
  // succession don't overwrite each other. A `formID` that isn't in the array changes no patient.
  const updatePatient = (updatedPatient: ExpressPatient) =>
    setField((latestField) => {
      const previousPatients: ExpressPatient[] = latestField?.value ?? [];
      const patients = previousPatients.map((patient) =>
        patient.formID === updatedPatient.formID ? updatedPatient : patient,
      );
      return { value: patients, valid: areAllPatientsValid(patients) };
    });

  return field?.value?.map((patient) => (
    <PatientDetailsForm
      key={patient.formID}
      {...patient}
      updatePatient={updatePatient}
      // Each time this number increases, the form marks its missing fields.
      failedContinueAttempts={field.failedContinueAttempts}
    />
  ));
}
