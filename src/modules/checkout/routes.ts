import type { FeatureRoutes } from '@/core/navigation/Route';
import { ScreenNames } from '@/modules/pharmacy/routeNames';

export const checkoutRoutes: FeatureRoutes = {
  signedIn: [
    { name: ScreenNames.CheckoutInfo, getComponent: () => require('./screens/checkout/CheckoutInfo').CheckoutInfo },
    { name: ScreenNames.PWDSelector, getComponent: () => require('./screens/discountIDs/PWDSCSelector').PWDSCSelector },
    { name: ScreenNames.PWDSCForm, getComponent: () => require('./screens/discountIDs/PWDSCForm').PWDSCForm },
    {
      name: ScreenNames.FileSelectorPreviewScreen,
      getComponent: () => require('./screens/preview/FileSelectorPreview').PharmacyFileSelectorPreviewScreen,
    },
  ],
};
