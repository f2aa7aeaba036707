import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { brand, designName, getPlatformFeaturesAsync, modelId, modelName, osVersion } from 'expo-device';
import { Platform } from 'react-native';

import type { DeviceDetails } from './device.types';

export const systemName = Platform.OS as 'android' | 'ios';

/** The API level on Android, the version's text on iOS. */
export const systemVersion = String(Platform.Version);

/** The installed build, as people read it. */
export const installedVersion = [nativeApplicationVersion, nativeBuildVersion].filter(Boolean).join('.');

export const deviceModel: string = modelId ?? modelName ?? 'unknown';

/** Phones that come with Google's services name features of Google's. Some features have no name. */
export const hasGoogleServices = async (): Promise<boolean> =>
  Platform.OS !== 'android' ||
  (await getPlatformFeaturesAsync()).some((feature?: string) => feature?.startsWith('com.google.android.feature.'));

/** For reports to the support. */
export const deviceDetails = (): DeviceDetails => ({
  systemName,
  systemVersion: osVersion ?? systemVersion,
  appVersion: installedVersion,
  deviceBrand: brand ?? undefined,
  deviceID: modelId ?? designName ?? undefined,
});
