import { Language } from '@/texts/Language';

export const ExpectedDataTypes = {
  CitiesAndProvinces: 'CitiesAndProvinces',
  LabTests: 'LabTests',
  Prescriptions: 'Prescriptions',
  HomeServiceTests: 'HomeServiceTests',
  HomeServiceCityAndProvinces: 'HomeServiceCityAndProvinces',
  Geolocation: 'Geolocation',
  HPCityAndProvinces: 'HPCityAndProvinces',
  doctor_locations: 'doctorSearch_locations',
  doctor_specializations: 'doctorSearch_specializations',
  doctor_hospitals: 'doctorSearch_hospitals',
  doctor_hmos: 'doctorSearch_hmos',
  doctor_serviceIds: 'doctorSearch_serviceIds',
  AddressBook: 'AddressBook',
  HPExpressBranches: 'HPExpressBranches',
  HPExpressTests: 'HPExpressTests',
} as const;

/** Identifies what the item selector lists, such as cities. The item selector is a screen with a list. */
export type DataType = (typeof ExpectedDataTypes)[keyof typeof ExpectedDataTypes];

export const searchPlaceHolders: Partial<Record<string, string>> = { CitiesAndProvinces: Language.get('txt061') };

/** The default titles of the item selector. */
export const screenTitles: Partial<Record<string, string>> = {
  CitiesAndProvinces: Language.get('txt201'),
  HomeServiceCityAndProvinces: Language.get('txt201'),
  HPCityAndProvinces: Language.get('txt201'),
  LabTests: Language.get('txt135'),
  Prescriptions: Language.get('txt071'),
  Geolocation: 'Pin Location',
  HPExpressBranches: 'Select Branch',
} satisfies Partial<Record<DataType, string>>;
