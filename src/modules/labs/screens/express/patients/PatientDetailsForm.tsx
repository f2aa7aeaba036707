/*
 * Shows the form of one patient and keeps the enclosing booking form in step with it. Edits go
 * into the form's own state. An effect then copies that state out through `updatePatient`, first
 * with a pending verdict and, after a pause without edits, with the result of the check. In the
 * other direction, a change of `failedContinueAttempts` makes the form mark its empty required
 * fields.
 */
import { memo, useContext, useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

import { isSeniorCitizen } from '@/core/dates/age';
import { FormScrollRefContext } from '@/modules/forms/fieldKit/contexts';
import { FieldDateOld } from '@/modules/forms/fieldKit/FieldDateOld';
import { FieldFileCardV3 } from '@/modules/forms/fieldKit/FieldFileCardV3';
import { FieldSelections } from '@/modules/forms/fieldKit/FieldSelections';
import { FieldText } from '@/modules/forms/fieldKit/FieldText';
import { FormField } from '@/modules/forms/fieldKit/FormField';
import { isFieldValid, useForm } from '@/modules/forms/fieldKit/useForm';

import { sexOptions } from '../../../constants';
import { discountIDSelector, getDiscountIDTexts } from '../../../discountID';
import type { ExpressPatient } from '../../../express/expressForm';
import { FormHPPatientDetails, PatientDetailsFieldNames } from '../../../express/fieldNames';
import { TwoColumns } from '../StepPage';
import { PatientHPExpressTests } from '../tests/PatientHPExpressTests';

type Props = ExpressPatient & {
  /** The number of times that the patient has pressed "Continue" although required fields were empty. */
  failedContinueAttempts?: number;
  /**
   * Runs on mount too, not just after an edit. That first copy has `valid` set to null.
   */
  updatePatient: (patient: ExpressPatient) => void;
};

const VALIDATION_PENDING = null;
const VALIDATION_DELAY_MS = 400;
/**
 * Used both for the verdict and for marking empty fields, so the two agree. The middle name and
 * the discount ID are left out and don't affect the verdict.
 */
const requiredFields = [
  PatientDetailsFieldNames.firstName,
  PatientDetailsFieldNames.lastName,
  PatientDetailsFieldNames.dateOfBirth,
  PatientDetailsFieldNames.sex,
  PatientDetailsFieldNames.labTestsAndRequests,
];

/** The form of one patient, nested in the booking form. The form is validated when the patient stops typing. */
export function PatientDetailsForm({
  formID,
  formData: initialFormData,
  failedContinueAttempts,
  updatePatient,
}: Props) {
  const outerScrollRef = useContext(FormScrollRefContext);
  // `useForm` keeps its own copy of the fields, so later changes of `initialFormData` have no effect.
  const { formData, contextFormData: formContext, formActions } = useForm(initialFormData, outerScrollRef);

  // Reads the latest `formID` and `updatePatient` without making them dependencies of the effect.
  // Otherwise a new callback from the parent would restart the delay, and copying could trigger
  // itself again.
  const copyToBookingForm = useEffectEvent((patient: Pick<ExpressPatient, 'formData' | 'valid'>) =>
    updatePatient({ formID, ...patient }),
  );
  useEffect(() => {
    // Send the new values at once, but withdraw the earlier verdict, because it belonged to the
    // old values.
    copyToBookingForm({ formData, valid: VALIDATION_PENDING });
    const validate = () => {
      const areAllValid = requiredFields.every((fieldName) => isFieldValid(formData[fieldName]));
      copyToBookingForm({ formData, valid: areAllValid });
    };
    // Edits at 0 ms and 300 ms lead to one check at 700 ms, because the cleanup cancels the first
    // timer. Unmounting cancels it too, so the last verdict sent may stay null.
    const timer = setTimeout(validate, VALIDATION_DELAY_MS);
    return () => clearTimeout(timer);
  }, [formData]);
  // Mark the empty required fields each time the patient presses "Continue" too early.
  useEffect(() => {
    // Undefined and 0 are skipped, so a new form doesn't start with marked fields.
    if (failedContinueAttempts) formActions.showMissing(requiredFields);
  }, [failedContinueAttempts, formActions]);

  return (
    <FormHPPatientDetails.FormContextProvider formContext={formContext} formActions={formActions}>
      <PatientFields isSenior={isSeniorCitizen(formData.dateOfBirth?.value)} />
    </FormHPPatientDetails.FormContextProvider>
  );
}

/**
 * The form renders after each edit. With `memo` and a boolean prop, that render reaches the fields
 * only when `isSenior` flips.
 */
const PatientFields = memo(function PatientFields({ isSenior }: { isSenior: boolean }) {
  // The name is also the React key below, so a date of birth that flips `isSenior` mounts a new
  // file card instead of reusing the state of the other one.
  const discountIDField = isSenior ? PatientDetailsFieldNames.scID : PatientDetailsFieldNames.pwdID;
  const { label: discountIDLabel, ...discountIDTexts } = getDiscountIDTexts({ isPWD: !isSenior });
  return (
    <View style={{ gap: 10 }}>
      <TwoColumns>
        <FormField fieldName={PatientDetailsFieldNames.firstName} title="First Name">
          <FieldText />
        </FormField>
        <FormField fieldName={PatientDetailsFieldNames.middleName} title="Middle Name">
          <FieldText />
        </FormField>
      </TwoColumns>
      <TwoColumns>
        <FormField fieldName={PatientDetailsFieldNames.lastName} title="Last Name">
          <FieldText />
        </FormField>
      </TwoColumns>
      <TwoColumns>
        <FormField fieldName={PatientDetailsFieldNames.dateOfBirth} title="Date of Birth">
          <FieldDateOld componentDisplay="native" placeholder="Date of Birth" />
        </FormField>
      </TwoColumns>
      <FormField fieldName={PatientDetailsFieldNames.sex} title="Sex">
        <FieldSelections {...sexOptions} />
      </FormField>
      <FormField key={discountIDField} fieldName={discountIDField} title={discountIDLabel}>
        <FieldFileCardV3 required={false} {...discountIDSelector} {...discountIDTexts} />
      </FormField>
      <FormField fieldName={PatientDetailsFieldNames.labTestsAndRequests} title="Lab Tests">
        <PatientHPExpressTests />
      </FormField>
    </View>
  );
});
