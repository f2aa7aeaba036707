import type { FeatureRoutes } from '@/core/navigation/Route';
import { ScreenNames } from '@/modules/directory/routeNames';

export const doctorRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.SearchResults,
      getComponent: () => require('./screens/results/DoctorSearchResults').DoctorSearchResults,
    },
    {
      name: ScreenNames.DoctorProfile,
      getComponent: () => require('./screens/profile/DoctorProfileBookingScreen').DoctorProfileBookingScreen,
      getId: ({ params }) => params?.data?.usertag,
    },
    {
      name: ScreenNames.FAQItems,
      getComponent: () => require('./screens/questions/FAQItemsScreen').FAQItemsScreen,
    },
    {
      name: ScreenNames.SavedDoctors,
      getComponent: () => require('./screens/Screen__SavedDoctors').Screen__SavedDoctors,
    },
    { name: ScreenNames.DoctorSearch, getComponent: () => require('./screens/search/SearchScreen').SearchScreen },
    {
      name: ScreenNames.SearchFilter,
      getComponent: () => require('./screens/filters/SearchFilterScreen').SearchFilterScreen,
    },
    {
      name: ScreenNames.LinkingDoctorSearch,
      getComponent: () => require('./screens/searchLink/LinkingDoctorSearch').LinkingDoctorSearch,
    },
    {
      name: 'DoctorProfile',
      getComponent: () => require('./screens/linkedDoctor/DoctorProfileScreen').DoctorProfileScreen,
    },
  ],
};
