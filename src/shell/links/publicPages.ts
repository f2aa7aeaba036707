import { State_FeatureFlags } from '@/core/flags/featureFlags';
import type { QueuedRoute } from '@/core/navigation/queueEntry';
import { DirectoryScreenNames, TabScreenNames } from '@/core/screenNames';
import { LINKING_FILTERS_REFS } from '@/modules/directory/linkFilters';

import { type Pages, tab } from './Page';

/** "/city" lists the cities, "/city/manila" finds the doctors of one. */
const filterPages: Pages = Object.fromEntries(
  Object.entries(LINKING_FILTERS_REFS).map(([filterKey, referenceIndex]) => [
    filterKey,
    ({ segments: [, filterValue] }): QueuedRoute =>
      filterValue
        ? { name: DirectoryScreenNames.LinkingDoctorSearch, params: { filterKey, filterValue } }
        : { name: DirectoryScreenNames.DirectoryHome, params: { referenceIndex } },
  ]),
);

/** The doctor directory and the patients' portal on the web. */
export const publicPages: Pages = {
  '': (): QueuedRoute => ({ name: TabScreenNames.Doctors, params: { screen: DirectoryScreenNames.FindADoctor } }),
  '*': () => tab('Home'),
  ...filterPages,
  search: ({ address, query }): QueuedRoute => ({
    name: DirectoryScreenNames.LinkingDoctorSearch,
    params: { ...query, isSearch: true, __originalURL: address },
  }),
  'portal/doctors': () => tab('Doctors'),
  'portal/doctors/findspecialist': (): QueuedRoute => ({
    name: 'SpecializationBot__BasicInfo',
    params: { screen: TabScreenNames.Doctors },
  }),
  'portal/files': (): QueuedRoute => ({ name: TabScreenNames.Files }),
  'portal/messages': () => tab('Messages'),
  'portal/services': () => tab('Services'),
  'portal/services/home-services': ({ query: { specialEntryPoints, testid } }): QueuedRoute => ({
    name: 'FormScreen',
    params: { formType: 'Services__HomeService', specialEntryPoints, testid },
  }),
  'portal/services/pharmacy-orders': ({ query: { item, quantity } }): QueuedRoute =>
    State_FeatureFlags.app_vxpharmacyv35
      ? { name: 'Pharmacy/PharmacyLanding' }
      : { name: 'FormScreen', params: { formType: 'MedicineOrders', item, quantity } },
};
