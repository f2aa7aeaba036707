/*
 * Registers the campaign screen as open to all and loads its module on demand.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const campaignRoutes: FeatureRoutes = {
  openToAll: [
    { name: ScreenNames.DoctorsCampaign, getComponent: () => require('./screens/DoctorCampaign').DoctorCampaign },
  ],
};
