/*
 * Registers the invite code screen for signed-in users, and two modals. Each `require` runs inside
 * `getComponent`, so a screen's module isn't loaded until its component is requested.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

export const inviteCodeRoutes: FeatureRoutes = {
  signedIn: [
    { name: ScreenNames.InviteCodeScreen, getComponent: () => require('./screens/InviteCodeScreen').InviteCodeScreen },
  ],
  modals: [
    {
      name: ScreenNames.ClaimedInviteCode,
      getComponent: () => require('./screens/ClaimedInviteCodeModal').ClaimedInviteCodeModal,
    },
    { name: ScreenNames.ManualLink, getComponent: () => require('./screens/ManualLink').ManualLink },
  ],
};
