import type { FeatureRoutes } from '@/core/navigation/Route';

/** The routes of screens that don't belong to a feature. */
export const shellRoutes: FeatureRoutes = {
  openToAll: [{ name: 'WarningScreen', getComponent: () => require('./support/WarningScreen').WarningScreen }],
  modals: [
    {
      name: 'Modal__PushNotificationsEnable',
      getComponent: () => require('./modals/PushNotificationsEnable').PushNotificationsEnable,
    },
    { name: 'Modal__FileSizeExceeded', getComponent: () => require('./modals/FileSizeExceeded').FileSizeExceeded },
    { name: 'Modal__OldVersion', getComponent: () => require('./version/OldVersion').OldVersion },
    { name: 'Modal__MobileList', getComponent: () => require('./modals/MobileList').MobileList },
  ],
};
