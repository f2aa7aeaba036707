import type { ModifierTable } from '@/core/modifiers/types';

import type { DataType } from './constants';

const doctorFilters = () => require('@/modules/directory/modifiers/DoctorSearchFilters').DoctorSearchFilters;

export const Modifiers: ModifierTable<DataType> = {
  CitiesAndProvinces: () => require('../cities/modifiers').DefaultCityAndProvinces,
  HomeServiceCityAndProvinces: () => require('../cities/modifiers').HomeServiceCityAndProvinces,
  HPCityAndProvinces: () => require('../cities/modifiers').HPCityAndProvinces,
  Geolocation: () => require('../places/Geolocation').Geolocation,
  AddressBook: () => require('@/modules/orders/modifiers/AddressBook').AddressBook,
  Prescriptions: () => require('@/modules/pharmacy/modifiers/Prescriptions').Prescriptions,
  LabTests: () => require('@/modules/labs/modifiers/LabTests').LabTests,
  HomeServiceTests: () => require('@/modules/labs/modifiers/testCatalog').HomeServiceTests,
  HPExpressTests: () => require('@/modules/labs/modifiers/HPExpressTests').HPExpressTests,
  HPExpressBranches: () => require('@/modules/labs/modifiers/HPExpressBranches').HPExpressBranches,
  doctorSearch_locations: doctorFilters,
  doctorSearch_specializations: doctorFilters,
  doctorSearch_hospitals: doctorFilters,
  doctorSearch_hmos: doctorFilters,
  doctorSearch_serviceIds: doctorFilters,
};
