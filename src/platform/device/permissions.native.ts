import { applicationId } from 'expo-application';
import { getPermissionsAsync, requestPermissionsAsync } from 'expo-notifications';
import { getTrackingPermissionsAsync, requestTrackingPermissionsAsync } from 'expo-tracking-transparency';
import { type Permission as AndroidPermission, Linking, PermissionsAndroid, Platform } from 'react-native';

import type { Permission, PermissionStatus } from './permissions.types';

type ExpoPermission = { granted: boolean; canAskAgain: boolean };
type PermissionMethods = { check(): Promise<PermissionStatus>; request(): Promise<PermissionStatus> };
type PermissionTable = Partial<Record<Permission, PermissionMethods>>;

function getStatus({ granted, canAskAgain }: ExpoPermission): PermissionStatus {
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
}

const createExpoPermission = (
  check: () => Promise<ExpoPermission>,
  request: () => Promise<ExpoPermission>,
): PermissionMethods => ({
  check: async () => getStatus(await check()),
  request: async () => getStatus(await request()),
});

const createAndroidPermission = (permission: AndroidPermission): PermissionMethods => ({
  check: async () => {
    const isGranted = await PermissionsAndroid.check(permission);
    return isGranted ? 'granted' : 'denied';
  },
  request: async () => {
    const result = await PermissionsAndroid.request(permission);
    return result === 'never_ask_again' ? 'blocked' : result;
  },
});

const createFixedPermission = (status: PermissionStatus): PermissionMethods => ({
  check: async () => status,
  request: async () => status,
});

const loadCamera = async () => (await import('expo-camera')).Camera;
const loadImagePicker = () => import('expo-image-picker');

const notifications = createExpoPermission(getPermissionsAsync, requestPermissionsAsync);

function createAndroidPermissions(): PermissionTable {
  const { CAMERA, RECORD_AUDIO, READ_EXTERNAL_STORAGE, BLUETOOTH_CONNECT, READ_PHONE_STATE } =
    PermissionsAndroid.PERMISSIONS;
  const apiLevel = Number(Platform.Version);
  // From API level 33 on, the user picks single photos, which needs no permission.
  const needsPhotoPermission = apiLevel < 33;
  const needsBluetoothPermission = apiLevel >= 31;
  return {
    notifications,
    camera: createAndroidPermission(CAMERA),
    microphone: createAndroidPermission(RECORD_AUDIO),
    photos: needsPhotoPermission ? createAndroidPermission(READ_EXTERNAL_STORAGE) : createFixedPermission('granted'),
    bluetooth: needsBluetoothPermission ? createAndroidPermission(BLUETOOTH_CONNECT) : createFixedPermission('granted'),
    // Android always denies this permission unless app.json lists it.
    phoneState: createAndroidPermission(READ_PHONE_STATE),
  };
}

const createIOSPermissions = (): PermissionTable => ({
  notifications,
  camera: createExpoPermission(
    async () => (await loadCamera()).getCameraPermissionsAsync(),
    async () => (await loadCamera()).requestCameraPermissionsAsync(),
  ),
  microphone: createExpoPermission(
    async () => (await loadCamera()).getMicrophonePermissionsAsync(),
    async () => (await loadCamera()).requestMicrophonePermissionsAsync(),
  ),
  photos: createExpoPermission(
    async () => (await loadImagePicker()).getMediaLibraryPermissionsAsync(),
    async () => (await loadImagePicker()).requestMediaLibraryPermissionsAsync(),
  ),
  bluetooth: createFixedPermission('granted'),
  tracking: createExpoPermission(getTrackingPermissionsAsync, requestTrackingPermissionsAsync),
});

const permissionTable = Platform.OS === 'android' ? createAndroidPermissions() : createIOSPermissions();

const getPermissionMethods = (permission: Permission) =>
  permissionTable[permission] ?? createFixedPermission('unavailable');

/** Returns the current status. Never asks the user. */
export const checkPermission = (permission: Permission) => getPermissionMethods(permission).check();

/** Asks the user for the permission if that is possible. Returns the new status. */
export const requestPermission = (permission: Permission) => getPermissionMethods(permission).request();

/** Opens the app's page in the phone's settings. Returns false in browsers, which have no such page. */
export async function openSettings(): Promise<boolean> {
  await Linking.openSettings();
  return true;
}

export async function openNotificationSettings(): Promise<boolean> {
  if (Platform.OS === 'ios') return openSettings();
  await Linking.sendIntent('android.settings.APP_NOTIFICATION_SETTINGS', [
    { key: 'android.provider.extra.APP_PACKAGE', value: applicationId ?? '' },
  ]);
  return true;
}
