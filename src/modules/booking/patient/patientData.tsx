import Phone from '@tabler/icons/outline/device-mobile.svg';
import type { ComponentType } from 'react';
import type { SvgProps } from 'react-native-svg';

import { Theme } from '@/components/theme/Theme';
import { getPhilippineTime } from '@/core/clock';
import { calculateAge } from '@/core/dates/age';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import type { FormLayout } from '@/modules/forms/grid/layout';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { ValidatorResult } from '@/modules/forms/types';
import { dataObjectCreator, type ItemDefinition } from '@/modules/forms/useFormItems';
import type { Clinic } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import type { PatientDetails, PatientItems } from '../types';
import { createDiscountIDItem, hasDiscountFee } from './discountID';

type AgeRestriction = { min?: number; max?: number };

export type PatientSharedData = {
  clinic?: Clinic;
  isOnlineConsultation: boolean;
  paysClinicFee: boolean;
};

export const profileOrder_withoutMobileNumber: FormLayout[] = [
  ['firstname', 'middlename'],
  ['lastname', '__blank__'],
  ['birthdate', '__blank__'],
  'email',
  'sex',
  'address',
  'scpwdid',
];

export const profileOrder: FormLayout[] = ['mobilenumber', ...profileOrder_withoutMobileNumber];

export const createHeadingIcon = (Icon: ComponentType<SvgProps>) => () => (
  <Icon aria-hidden width={36} height={36} color={Theme.Colors.brand.dodgerblue} strokeWidth={1.4} />
);

export const mobileNumberItem: PhoneNumberItem & { id: 'mobilenumber' } = {
  id: 'mobilenumber',
  type: 'phoneNumber',
  singleCode: true,
  label: Language.get('txt102'),
  useBothLabel: true,
  disableHeaderErrorMessage: true,
  title: Language.get('txt357'),
  subtitle: Language.get('txt358'),
  headingsIcon: createHeadingIcon(Phone),
};

export function birthdateValidator(
  birthdate: string | null | undefined,
  ageRestriction: AgeRestriction = {},
): ValidatorResult {
  const birthInstant = toInstant(birthdate ?? '');
  if (birthInstant.isAfter(getPhilippineTime())) return { valid: false, validatorErrorMessage: 'Invalid date' };
  const { min = 0, max = Number.POSITIVE_INFINITY } = ageRestriction;
  const age = calculateAge(birthdate);
  const isAgeAccepted = age >= min && age <= max;
  return { valid: birthInstant.isValid() && isAgeAccepted, validatorErrorMessage: getAgeErrorMessage(ageRestriction) };
}

function getAgeErrorMessage({ min, max }: AgeRestriction) {
  if (min == null && max == null) return '';
  const createMessage = (ageRange: string) => `Doctor only accepts new patients ${ageRange} years old`;
  if (max == null) return createMessage(`over ${min}`);
  if (min == null) return createMessage(`below ${max}`);
  return createMessage(`aged ${min} to ${max}`);
}

type PatientDataOptions = {
  /** False if the patient has a record at the doctor. The sub-form is then read-only and always valid. */
  isNew?: boolean;
  ageRestriction?: AgeRestriction;
};

export function createPatientData(
  patientDetails: PatientDetails = {},
  { isNew = true, ageRestriction }: PatientDataOptions = {},
): PatientItems {
  const birthInstant = toInstant(patientDetails.birthdate ?? '');
  const birthdate = birthInstant.isValid() ? birthInstant.format(calendarDateFormat) : undefined;
  const sex = Number.parseInt(String(patientDetails.gender ?? patientDetails.sex), 10);

  const items: ItemDefinition<PatientItems>[] = [
    { ...mobileNumberItem, value: patientDetails.mobilenumber },
    { id: 'firstname', type: 'text', label: Language.get('txt162'), value: patientDetails.firstname },
    { id: 'middlename', type: 'text', label: Language.get('txt163'), value: patientDetails.middlename, optional: true },
    { id: 'lastname', type: 'text', label: Language.get('txt164'), value: patientDetails.lastname },
    {
      id: 'birthdate',
      type: 'date',
      label: Language.get('txt151'),
      placeholder: Language.get('txt432'),
      value: birthdate,
      validator: ({ value }) => birthdateValidator(value, ageRestriction),
      // If the prefilled birthdate is outside the doctor's age limits, show an error immediately.
      ...(isNew && birthdate ? birthdateValidator(birthdate, ageRestriction) : {}),
    },
    {
      id: 'email',
      type: 'email',
      label: Language.get('txt433'),
      placeholder: Language.get('txt434'),
      value: patientDetails.email,
      optional: true,
    },
    {
      id: 'sex',
      type: 'selections',
      label: 'Sex',
      options: [Language.get('txt166'), Language.get('txt165')],
      values: [1, 0],
      value: Number.isNaN(sex) ? undefined : sex,
    },
    {
      id: 'address',
      type: 'text',
      label: Language.get('txt176'),
      placeholder: Language.get('txt177'),
      value: typeof patientDetails.address === 'string' ? patientDetails.address : undefined,
    },
  ];
  const readOnlyFields = {
    disabled: true,
    optional: true,
    fieldStyle: { opacity: 0.6 },
    validator: () => ({ valid: true }),
  };
  return dataObjectCreator([
    ...items.map((item) => (isNew ? item : { ...item, ...readOnlyFields })),
    {
      ...createDiscountIDItem('scpwdid', (patientItems) => patientItems),
      visible: (_item, patientItems, { sharedData }: { sharedData?: PatientSharedData }) =>
        sharedData?.paysClinicFee && hasDiscountFee(sharedData.clinic, sharedData.isOnlineConsultation, patientItems),
    },
  ]);
}
