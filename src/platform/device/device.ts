import { appVersions } from '@/core/config';

import type { DeviceDetails } from './device.types';

/** A browser goes the way of an Android phone, and no version of the system is too old for it. */
export const systemName: 'android' | 'ios' = 'android';

/** The API level on Android, the version's text on iOS. */
export const systemVersion = '36';

/** The installed build, as people read it. */
export const installedVersion = appVersions.buildCode;

/** A browser doesn't tell on which model it runs. */
export const deviceModel = 'browser';

export const hasGoogleServices = () => Promise.resolve(true);

/** For reports to the support. A browser doesn't tell who made the device. */
export const deviceDetails = (): DeviceDetails => ({ systemName, systemVersion, appVersion: installedVersion });
