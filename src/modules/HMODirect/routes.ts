/*
 * Registers the insurer screens with the app's navigation, grouped by whether the patient has to
 * be signed in, signed out, or either.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const HMODirectRoutes: FeatureRoutes = {
  signedIn: [
    {
      name: ScreenNames.waitingScreen,
      // The `require` runs inside the function, so the screen's module is first loaded when the
      // navigation asks for the component, not when this list is imported.
      getComponent: () => require('./screens/waiting/HMODirectWaitingScreen').HMODirectWaitingScreen,
    },
    {
      name: ScreenNames.bookingScreen,
      getComponent: () => require('./screens/booking/HMODirectBookingScreen').HMODirectBookingScreen,
    },
    {
      name: ScreenNames.selectionScreen,
      getComponent: () => require('./screens/booking/HMODirectSelectionScreen').HMODirectSelectionScreen,
    },
    {
      name: ScreenNames.memberships,
      getComponent: () => require('./screens/memberships/HMODirectMemberships').HMODirectMemberships,
    },
  ],
  signedOut: [
    {
      name: 'Flow__Accounts/Screen__HealthCareMemberLogin',
      // The name must match the key declared for this screen in `RouteParams`, because
      // `ScreenNames` has no entry for it.
      getComponent: () => require('./screens/claim/Screen__HealthCareMemberLogin').Screen__HealthCareMemberLogin,
    },
  ],
  openToAll: [
    {
      name: ScreenNames.providers,
      getComponent: () => require('./screens/claim/HMODirectProviders').HMODirectProviders,
    },
    { name: ScreenNames.claim, getComponent: () => require('./screens/claim/HMODirectClaim').HMODirectClaim },
  ],
};
