import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import { brand, designName, getPlatformFeaturesAsync, modelId, modelName, osVersion } from 'expo-device';
import { Platform } from 'react-native';

import type { DeviceDetails } from './device.types';

export const systemName = Platform.OS as 'android' | 'ios';

/** On Android, the API level. On iOS, the version of the system. */
export const systemVersion = String(Platform.Version);

export const installedVersion = [nativeApplicationVersion, nativeBuildVersion].filter(Boolean).join('.');

export const deviceModel: string = modelId ?? modelName ?? 'unknown';

export async function hasGoogleServices(): Promise<boolean> {
  if (Platform.OS !== 'android') return true;
  // Some features have no name.
  const featureNames: (string | undefined)[] = await getPlatformFeaturesAsync();
  return featureNames.some((featureName) => featureName?.startsWith('com.google.android.feature.'));
}

export const getDeviceDetails = (): DeviceDetails => ({
  systemName,
  systemVersion: osVersion ?? systemVersion,
  appVersion: installedVersion,
  deviceBrand: brand ?? undefined,
  deviceID: modelId ?? designName ?? undefined,
});
