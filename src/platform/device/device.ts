import { appVersions } from '@/core/config';

import type { DeviceDetails } from './device.types';

/** In a browser, the app behaves as on an Android phone. */
export const systemName: 'android' | 'ios' = 'android';

/** The API level of Android. This value is high enough for all features. */
export const systemVersion = '36';

export const installedVersion = appVersions.buildCode;

export const deviceModel = 'browser';

export const hasGoogleServices = () => Promise.resolve(true);

/** Returns the details of the device for support requests. Browsers don't report the brand or the model. */
export const getDeviceDetails = (): DeviceDetails => ({ systemName, systemVersion, appVersion: installedVersion });
