import type { TabName } from '@/core/navigation/openTab';

import type { MobileListParams } from './modals/MobileList';

declare global {
  interface RouteParams {
    Tabbed: { screen?: TabName; params?: object } | undefined;
    WarningScreen: undefined;
    Modal__PushNotificationsEnable: undefined;
    Modal__FileSizeExceeded: undefined;
    Modal__OldVersion: undefined;
    Modal__MobileList: MobileListParams | undefined;
    'Flow__Debug/DebugMenu': undefined;
    'Flow__Debug/LogEvents': undefined;
    PharmacyTestScreens: undefined;
  }
}
