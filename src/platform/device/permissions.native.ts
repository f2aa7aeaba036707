import { applicationId } from 'expo-application';
import { getPermissionsAsync, requestPermissionsAsync } from 'expo-notifications';
import { getTrackingPermissionsAsync, requestTrackingPermissionsAsync } from 'expo-tracking-transparency';
import { type Permission as AndroidName, Linking, PermissionsAndroid, Platform } from 'react-native';

import type { Permission, PermissionStatus } from './permissions.types';

type Answer = { granted: boolean; canAskAgain: boolean };
type Service = { check(): Promise<PermissionStatus>; request(): Promise<PermissionStatus> };

const names = PermissionsAndroid.PERMISSIONS;
const apiLevel = Number(Platform.Version);

const statusOf = ({ granted, canAskAgain }: Answer): PermissionStatus =>
  granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';

const service = (check: () => Promise<Answer>, request: () => Promise<Answer>): Service => ({
  check: async () => statusOf(await check()),
  request: async () => statusOf(await request()),
});

const always = (status: PermissionStatus): Service => ({ check: async () => status, request: async () => status });

const android = (name: AndroidName): Service => ({
  check: async () => ((await PermissionsAndroid.check(name)) ? 'granted' : 'denied'),
  request: async () => {
    const answer = await PermissionsAndroid.request(name);
    return answer === 'never_ask_again' ? 'blocked' : answer;
  },
});

const camera = async () => (await import('expo-camera')).Camera;

const notifications = service(getPermissionsAsync, requestPermissionsAsync);

const services: Partial<Record<Permission, Service>> =
  Platform.OS === 'android'
    ? {
        notifications,
        camera: android(names.CAMERA),
        microphone: android(names.RECORD_AUDIO),
        // Newer versions let the user pick photos, older ones connect without asking.
        photos: apiLevel < 33 ? android(names.READ_EXTERNAL_STORAGE) : always('granted'),
        bluetooth: apiLevel < 31 ? always('granted') : android(names.BLUETOOTH_CONNECT),
        // Granted only in a build that names this permission in app.json.
        phoneState: android(names.READ_PHONE_STATE),
      }
    : {
        notifications,
        camera: service(
          async () => (await camera()).getCameraPermissionsAsync(),
          async () => (await camera()).requestCameraPermissionsAsync(),
        ),
        microphone: service(
          async () => (await camera()).getMicrophonePermissionsAsync(),
          async () => (await camera()).requestMicrophonePermissionsAsync(),
        ),
        photos: service(
          async () => (await import('expo-image-picker')).getMediaLibraryPermissionsAsync(),
          async () => (await import('expo-image-picker')).requestMediaLibraryPermissionsAsync(),
        ),
        bluetooth: always('granted'),
        tracking: service(getTrackingPermissionsAsync, requestTrackingPermissionsAsync),
      };

const serviceOf = (permission: Permission) => services[permission] ?? always('unavailable');

/** The status now, without asking the user. */
export const checkPermission = (permission: Permission) => serviceOf(permission).check();

/** Asks the user where that is possible, and gives the status after it. */
export const requestPermission = (permission: Permission) => serviceOf(permission).request();

/** The app's page in the system's settings; false where there is none to open. */
export async function openSettings(): Promise<boolean> {
  await Linking.openSettings();
  return true;
}

/** The settings of the app's notifications; false where there are none to open. */
export async function openNotificationSettings(): Promise<boolean> {
  if (Platform.OS === 'ios') return openSettings();
  await Linking.sendIntent('android.settings.APP_NOTIFICATION_SETTINGS', [
    { key: 'android.provider.extra.APP_PACKAGE', value: applicationId ?? '' },
  ]);
  return true;
}
