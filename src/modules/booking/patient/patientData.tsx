import Phone from '@tabler/icons/outline/device-mobile.svg';
import type { ComponentType } from 'react';
import type { SvgProps } from 'react-native-svg';

import { Theme } from '@/components/theme/Theme';
import { getPhilippineTime } from '@/core/clock';
import { calculateAge } from '@/core/dates/age';
import { toInstant } from '@/core/dates/instants';
import { calendarDateFormat } from '@/core/dates/patterns';
import type { FormLayout } from '@/modules/forms/grid/order';
import type { PhoneNumberItem } from '@/modules/forms/items/phoneNumber';
import type { ValidatorResult } from '@/modules/forms/types';
import { dataObjectCreator, type ItemDefinition } from '@/modules/forms/useFormItems';
import type { Clinic } from '@/modules/queueTokens/types';
import { Language } from '@/texts/Language';

import type { PatientItems, PatientSource } from '../types';
import { discountIDItem, hasDiscountFee } from './discountID';

type AgeRestriction = { min?: number; max?: number };

/** What a patient's own form has to know of the booking. */
export type PatientShared = { clinic?: Clinic; online: boolean; paysClinicFee: boolean };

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

export const headingIcon = (Icon: ComponentType<SvgProps>) => () => (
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
  headingsIcon: headingIcon(Phone),
};

export function birthdateValidator(birthdate: string | null | undefined, ages: AgeRestriction = {}): ValidatorResult {
  const born = toInstant(birthdate ?? '');
  if (born.isAfter(getPhilippineTime())) return { valid: false, validatorErrorMessage: 'Invalid date' };
  const { min = 0, max = Number.POSITIVE_INFINITY } = ages;
  const age = calculateAge(birthdate);
  return { valid: born.isValid() && age >= min && age <= max, validatorErrorMessage: ageRule(ages) };
}

function ageRule({ min, max }: AgeRestriction) {
  if (min == null && max == null) return '';
  const range = max == null ? `over ${min}` : min == null ? `below ${max}` : `aged ${min} to ${max}`;
  return `Doctor only accepts new patients ${range} years old`;
}

/** One patient's form. A record that the doctor has is only shown, and so nothing in it can be wrong. */
export function createPatientData(source: PatientSource = {}, isNew = true, ages?: AgeRestriction): PatientItems {
  const born = toInstant(source.birthdate ?? '');
  const birthdate = born.isValid() ? born.format(calendarDateFormat) : undefined;
  const sex = Number.parseInt(String(source.gender ?? source.sex), 10);

  const details: ItemDefinition<PatientItems>[] = [
    { ...mobileNumberItem, value: source.mobilenumber },
    { id: 'firstname', type: 'text', label: Language.get('txt162'), value: source.firstname },
    { id: 'middlename', type: 'text', label: Language.get('txt163'), value: source.middlename, optional: true },
    { id: 'lastname', type: 'text', label: Language.get('txt164'), value: source.lastname },
    {
      id: 'birthdate',
      type: 'date',
      label: Language.get('txt151'),
      placeholder: Language.get('txt432'),
      value: birthdate,
      validator: ({ value }) => birthdateValidator(value, ages),
      ...(isNew && birthdate ? birthdateValidator(birthdate, ages) : {}),
    },
    {
      id: 'email',
      type: 'email',
      label: Language.get('txt433'),
      placeholder: Language.get('txt434'),
      value: source.email,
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
      value: typeof source.address === 'string' ? source.address : undefined,
    },
  ];
  const readOnly = { disabled: true, optional: true, fieldStyle: { opacity: 0.6 }, validator: () => ({ valid: true }) };

  return dataObjectCreator([
    ...details.map((item) => (isNew ? item : { ...item, ...readOnly })),
    {
      ...discountIDItem('scpwdid', (patient) => patient),
      visible: (_, patient, { sharedData }: { sharedData?: PatientShared }) =>
        sharedData?.paysClinicFee && hasDiscountFee(sharedData.clinic, sharedData.online, patient),
    },
  ]);
}
