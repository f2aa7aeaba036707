/*
 * Links the wallet's route names to their screen components, all for signed-in users.
 */
import type { FeatureRoutes } from '@/core/navigation/Route';

import { ScreenNames } from './routeNames';

/**
 * `require` runs inside `getComponent`, so importing this table doesn't load the screens. A
 * screen's module is loaded when its component is first requested.
 */
export const walletRoutes: FeatureRoutes = {
  signedIn: [
    { name: ScreenNames.MyWallet, getComponent: () => require('./screens/home/Screen__MyWallet').Screen__MyWallet },
    { name: ScreenNames.CouponsAll, getComponent: () => require('./screens/lists/CouponsScreen').CouponsScreen },
    {
      name: ScreenNames.RedeemableDetail,
      getComponent: () => require('./screens/detail/Screen__RedeemableDetail').Screen__RedeemableDetail,
    },
    { name: ScreenNames.GiftCardsAll, getComponent: () => require('./screens/lists/GiftCardsScreen').GiftCardsScreen },
    {
      name: ScreenNames.LoyaltyDashboard,
      getComponent: () => require('./screens/dashboard/Screen__LoyaltyDashboard').Screen__LoyaltyDashboard,
    },
  ],
};
