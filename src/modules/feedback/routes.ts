/*
 * Registers the three survey modals under their route names. Each `require` sits inside
 * `getComponent`, so this module doesn't load a screen's code until that function is called.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const feedbackRoutes: FeatureRoutes = {
  modals: [
    { name: ScreenNames.StarRating, getComponent: () => require('./screens/StarRatingModal').StarRatingModal },
    {
      name: ScreenNames.ConfirmConsultDone,
      getComponent: () => require('./screens/ConfirmConsultDoneModal').ConfirmConsultDoneModal,
    },
    {
      name: ScreenNames.IncompleteConsult,
      getComponent: () => require('./screens/IncompleteConsultModal').IncompleteConsultModal,
    },
  ],
};
