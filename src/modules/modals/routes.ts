import type { FeatureRoutes } from '@/core/navigation/Route';

/** The modals that serve every feature, one line each. */
export const modalRoutes: FeatureRoutes = {
  modals: [
    {
      name: 'Modal__Confirmation',
      getComponent: () => require('./confirmation/Modal__Confirmation').Modal__Confirmation,
    },
    { name: 'Modal__Captcha', getComponent: () => require('./captcha/Modal__Captcha').Modal__Captcha },
  ],
};
