import { memo, useContext, useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';

import { isSeniorCitizen } from '@/core/dates/age';
import { FormScrollRefContext } from '@/modules/forms/fieldKit/contexts';
import { FieldDateOld } from '@/modules/forms/fieldKit/FieldDateOld';
import { FieldFileCardV3 } from '@/modules/forms/fieldKit/FieldFileCardV3';
import { FieldSelections } from '@/modules/forms/fieldKit/FieldSelections';
import { FieldText } from '@/modules/forms/fieldKit/FieldText';
import { FormField } from '@/modules/forms/fieldKit/FormField';
import type { FormData } from '@/modules/forms/fieldKit/types';
import { isFieldValid, useForm } from '@/modules/forms/fieldKit/useForm';

import { sexes } from '../../../constants';
import { idPicker, idWords } from '../../../discountID';
import type { ExpressPatient } from '../../../express/expressForm';
import { PatientDetailsFieldNames as F, FormHPPatientDetails } from '../../../express/fieldNames';
import { Halves } from '../StepPage';
import { PatientHPExpressTests } from '../tests/PatientHPExpressTests';

type Props = ExpressPatient & {
  /** How often somebody wanted to go on before all was filled in. */
  presses?: number;
  /** Valid is null until a change has been checked. */
  setFormData: (formID: string, formData: FormData, valid: boolean | null) => void;
};

const CHECK_PAUSE = 400;
const required = [F.firstName, F.lastName, F.dateOfBirth, F.sex, F.labTestsAndRequests];

/** One patient's own form. It hands its fields up to the booking, and checks them once they have come to rest. */
export function PatientDetailsForm({ formID, formData: first, presses, setFormData }: Props) {
  const { formData, contextFormData, formActions } = useForm(first, useContext(FormScrollRefContext));

  const handUp = useEffectEvent((valid: boolean | null) => setFormData(formID, formData, valid));
  useEffect(() => {
    handUp(null);
    const check = () => handUp(required.every((name) => isFieldValid(formData[name])));
    const timer = setTimeout(check, CHECK_PAUSE);
    return () => clearTimeout(timer);
  }, [formData]);
  useEffect(() => {
    if (presses) formActions.showMissing(required);
  }, [presses, formActions]);

  return (
    <FormHPPatientDetails.FormContextProvider formContext={contextFormData} formActions={formActions}>
      <PatientFields isSenior={isSeniorCitizen(formData.dateOfBirth?.value)} />
    </FormHPPatientDetails.FormContextProvider>
  );
}

const PatientFields = memo(function PatientFields({ isSenior }: { isSenior: boolean }) {
  const idField = isSenior ? F.scID : F.pwdID;
  const { label, ...words } = idWords(!isSenior);
  return (
    <View style={{ gap: 10 }}>
      <Halves>
        <FormField fieldName={F.firstName} title="First Name">
          <FieldText />
        </FormField>
        <FormField fieldName={F.middleName} title="Middle Name">
          <FieldText />
        </FormField>
      </Halves>
      <Halves>
        <FormField fieldName={F.lastName} title="Last Name">
          <FieldText />
        </FormField>
      </Halves>
      <Halves>
        <FormField fieldName={F.dateOfBirth} title="Date of Birth">
          <FieldDateOld componentDisplay="native" placeholder="Date of Birth" />
        </FormField>
      </Halves>
      <FormField fieldName={F.sex} title="Sex">
        <FieldSelections {...sexes} />
      </FormField>
      <FormField key={idField} fieldName={idField} title={label}>
        <FieldFileCardV3 required={false} {...idPicker} {...words} />
      </FormField>
      <FormField fieldName={F.labTestsAndRequests} title="Lab Tests">
        <PatientHPExpressTests />
      </FormField>
    </View>
  );
});
