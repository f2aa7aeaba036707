import { State_FeatureFlags } from '@/core/flags/featureFlags';
import type { QueuedRoute } from '@/core/navigation/queuedRoute';
import { DirectoryScreenNames, TabScreenNames } from '@/core/screenNames';
import { LINKING_FILTERS_REFS } from '@/modules/directory/linkFilters';

import { createTabRoute, type RouteCreators } from './RouteCreators';

const filterPages: RouteCreators = {};
for (const [filterKey, referenceIndex] of Object.entries(LINKING_FILTERS_REFS)) {
  // For example, "/city" lists all cities, and "/city/manila" lists the doctors in that city.
  filterPages[filterKey] = ({ segments }): QueuedRoute => {
    const [, filterValue] = segments;
    if (!filterValue) return { name: DirectoryScreenNames.DirectoryHome, params: { referenceIndex } };
    return { name: DirectoryScreenNames.LinkingDoctorSearch, params: { filterKey, filterValue } };
  };
}

/** Links to these pages of the website open the app's own screens. */
export const publicPages: RouteCreators = {
  '': (): QueuedRoute => ({ name: TabScreenNames.Doctors, params: { screen: DirectoryScreenNames.FindADoctor } }),
  '*': () => createTabRoute('Home'),
  ...filterPages,
  search: ({ url, allQueryValues }): QueuedRoute => ({
    name: DirectoryScreenNames.LinkingDoctorSearch,
    params: { ...allQueryValues, isSearch: true, __originalURL: url },
  }),
  'portal/doctors': () => createTabRoute('Doctors'),
  'portal/doctors/findspecialist': (): QueuedRoute => ({
    name: 'SpecializationBot__BasicInfo',
    params: { screen: TabScreenNames.Doctors },
  }),
  'portal/files': (): QueuedRoute => ({ name: TabScreenNames.Files }),
  'portal/messages': () => createTabRoute('Messages'),
  'portal/services': () => createTabRoute('Services'),
  'portal/services/home-services': ({ allQueryValues: { specialEntryPoints, testid } }): QueuedRoute => ({
    name: 'FormScreen',
    params: { formType: 'Services__HomeService', specialEntryPoints, testid },
  }),
  'portal/services/pharmacy-orders': ({ allQueryValues: { item, quantity } }): QueuedRoute => {
    if (State_FeatureFlags.app_vxpharmacyv35) return { name: 'Pharmacy/PharmacyLanding' };
    return { name: 'FormScreen', params: { formType: 'MedicineOrders', item, quantity } };
  },
};
