import { toObjectEnum } from '@/core/values';

export const ScreenNames = { AddressBookEntry: 'AddressBookEntry' } as const;

/** The fields of a saved place's form. */
export const FormOrder = [
  'addressname',
  'contactperson',
  'mobilenumber',
  'address',
  'city',
  'mappin',
  'landmark',
  'isdefault',
] as const;

export const FormFields = toObjectEnum(FormOrder);
