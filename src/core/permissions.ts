import { systemName } from '@/platform/device/device';
import { checkPermission, requestPermission } from '@/platform/device/permissions';
import type { Permission, PermissionStatus } from '@/platform/device/permissions.types';

import { wait } from './waits';

/** The possible outcomes of a permission request. @unused */
export const CONSTANTS = { DEFAULT: 'unknown', ACCEPTED: 'accepted', DENIED: 'rejected' } as const;

type CameraAndMic = { cameraStatus: PermissionStatus; micStatus: PermissionStatus };

/** Call this before a permission request, so that the system's dialog doesn't appear during the opening animation. */
const waitForScreenAnimation = () => wait(650);

export const assureGranted = (statuses: PermissionStatus[]): boolean =>
  statuses.every((status) => status === 'granted');

export const getCameraAndMicPermissionsStatus = async (): Promise<CameraAndMic> => ({
  cameraStatus: await checkPermission('camera'),
  micStatus: await checkPermission('microphone'),
});

export const getCameraAndMicPermissionsStatusBool = async (): Promise<boolean> =>
  areBothGranted(await getCameraAndMicPermissionsStatus());

/** Rejects with both statuses if the camera or the microphone isn't allowed. */
export async function getCameraAndMicPermissions(): Promise<CameraAndMic> {
  const currentStatuses = await getCameraAndMicPermissionsStatus();
  if (areBothGranted(currentStatuses)) return currentStatuses;

  await waitForScreenAnimation();
  const newStatuses = {
    cameraStatus: await requestIfMissing('camera', currentStatuses.cameraStatus),
    micStatus: await requestIfMissing('microphone', currentStatuses.micStatus),
  };
  return areBothGranted(newStatuses) ? newStatuses : Promise.reject(newStatuses);
}

export const getPhotosPermissionsStatusBool = async (): Promise<boolean> =>
  canAccessPhotos(await checkPermission('photos'));

export async function getPhotosPermissionsAndBool(): Promise<boolean> {
  if (await getPhotosPermissionsStatusBool()) return true;
  await waitForScreenAnimation();
  const newStatus = await requestPermission('photos');
  return canAccessPhotos(newStatus);
}

export const getBluetoothPermissionStatusBool = async (): Promise<boolean> =>
  (await checkPermission('bluetooth')) === 'granted';

export async function getBluetoothPermission(): Promise<PermissionStatus> {
  if (await getBluetoothPermissionStatusBool()) return 'granted';
  await waitForScreenAnimation();
  return requestPermission('bluetooth');
}

/** Requests access to the state of phone calls. Only Android requires this permission. @unused */
export async function getReadPhoneState(): Promise<boolean> {
  if (systemName !== 'android') return true;
  const currentStatus = await checkPermission('phoneState');
  if (currentStatus === 'granted') return true;
  await waitForScreenAnimation();
  const newStatus = await requestPermission('phoneState').catch(() => null);
  return newStatus === 'granted';
}

/**
 * Checks the permission to track the patient across apps. Only iOS has this permission. `native` is true if the system
 * can still show its dialog for this permission.
 */
export async function requestAppTracking(): Promise<{ native: boolean; result: PermissionStatus | null }> {
  const result = systemName === 'ios' ? await checkPermission('tracking').catch(() => null) : null;
  // With "denied", the system can still ask the patient. After a final refusal, the status is "blocked".
  const canShowSystemDialog = result === 'denied';
  return { native: canShowSystemDialog, result };
}

export async function requestAppTrackPermissions(): Promise<void> {
  if (systemName === 'ios') await requestPermission('tracking').catch(() => null);
}

const areBothGranted = ({ cameraStatus, micStatus }: CameraAndMic) => assureGranted([cameraStatus, micStatus]);

/** With the status "limited", the app can access the photos that the patient has selected. */
const canAccessPhotos = (status: PermissionStatus) => status === 'granted' || status === 'limited';

const requestIfMissing = async (permission: Permission, currentStatus: PermissionStatus) =>
  currentStatus === 'granted' ? currentStatus : requestPermission(permission);
