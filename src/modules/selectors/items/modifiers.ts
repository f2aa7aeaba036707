import type { ModifierTable } from '@/core/modifiers/types';

import type { DataType } from './constants';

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
  doctorSearch_locations: () => require('@/modules/directory/modifiers/DoctorSearchFilters').DoctorSearchFilters,
  doctorSearch_specializations: () => require('@/modules/directory/modifiers/DoctorSearchFilters').DoctorSearchFilters,
  doctorSearch_hospitals: () => require('@/modules/directory/modifiers/DoctorSearchFilters').DoctorSearchFilters,
  doctorSearch_hmos: () => require('@/modules/directory/modifiers/DoctorSearchFilters').DoctorSearchFilters,
  doctorSearch_serviceIds: () => require('@/modules/directory/modifiers/DoctorSearchFilters').DoctorSearchFilters,
};
