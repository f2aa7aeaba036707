import type { FeatureRoutes } from '@/core/navigation/Route';
import { ScreenNames as AppointmentScreens } from '@/modules/consultations/routeNames';

import { ScreenNames } from './routeNames';

export const appointmentConfirmationRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: AppointmentScreens.ApptConfirmationIntermediary,
      getComponent: () => require('./screens/intermediary/ApptConfirmationIntermediary').ApptConfirmationIntermediary,
    },
    {
      name: AppointmentScreens.ApptConfirmationCancelOrReschedule,
      getComponent: () =>
        require('./screens/reschedule/ApptConfirmationCancelOrReschedule').ApptConfirmationCancelOrReschedule,
    },
  ],
  modals: [
    {
      name: ScreenNames.UnbindUnverifiedTokens,
      getComponent: () => require('./screens/UnbindUnverifiedTokensConfirmation').UnbindUnverifiedTokensConfirmation,
    },
  ],
};
