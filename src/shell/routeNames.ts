import type { MobileListParams } from './modals/MobileList';

declare global {
  interface RouteParams {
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
