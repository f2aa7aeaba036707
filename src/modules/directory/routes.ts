import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const directoryRoutes: FeatureRoutes = {
  signedIn: [
    { name: ScreenNames.FindADoctor, getComponent: () => require('./screens/FindADoctorScreen').FindADoctorScreen },
    {
      name: ScreenNames.DirectoryHome,
      getComponent: () => require('./screens/DoctorSpecialization').DoctorSpecialization,
    },
  ],
  modals: [
    { name: 'Modal__InactiveDoctor', getComponent: () => require('./screens/InactiveDoctorModal').InactiveDoctorModal },
    {
      name: 'Modal__ReferralSelectDoctor',
      getComponent: () => require('./screens/Referral_SelectDoctor').Referral_SelectDoctor,
    },
  ],
};
