import type { FeatureRoutes } from '@/core/navigation/Route';
import { getAppointmentId } from '@/modules/appointments/eventsListSlice';

import { ScreenNames } from './routeNames';

export const consultationRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.ConsultationDetails,
      getComponent: () => require('./screens/details/ConsultationDetails').ConsultationDetails,
      // `params` is missing if another screen returns to this screen without passing any params.
      getId: ({ params }) => getAppointmentId(params?.data ?? {}) || undefined,
    },
    {
      name: ScreenNames.Requirements,
      getComponent: () => require('./screens/requirements/RequirementsScreen').RequirementsScreen,
    },
    {
      name: ScreenNames.BookingInvite,
      getComponent: () => require('./screens/invite/BookingInvite').BookingInvite,
    },
    {
      name: ScreenNames.ConsultationEventTypeNow,
      getComponent: () => require('./screens/today/ConsultationEventTypeNow').ConsultationEventTypeNow,
    },
    { name: 'Flow__Calls/Sessions', getComponent: () => require('./screens/SessionsScreen').SessionsScreen },
    {
      name: 'Flow__Notices/ArchivedMergedTokens',
      getComponent: () => require('./screens/ArchivedMergedTokens').ArchivedMergedTokens,
    },
  ],
};
