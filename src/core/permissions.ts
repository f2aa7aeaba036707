import { systemName } from '@/platform/device/device';
import { checkPermission, requestPermission } from '@/platform/device/permissions';
import type { Permission, PermissionStatus } from '@/platform/device/permissions.types';

import { wait } from './waits';

/** How an asked permission may end. @unused */
export const CONSTANTS = { DEFAULT: 'unknown', ACCEPTED: 'accepted', DENIED: 'rejected' } as const;

type CameraAndMic = { cameraStatus: PermissionStatus; micStatus: PermissionStatus };

/** The system's question would come up in the middle of the screen's own opening. */
const pause = () => wait(650);

export const assureGranted = (statuses: PermissionStatus[]): boolean =>
  statuses.every((status) => status === 'granted');

export const getCameraAndMicPermissionsStatus = async (): Promise<CameraAndMic> => ({
  cameraStatus: await checkPermission('camera'),
  micStatus: await checkPermission('microphone'),
});

export const getCameraAndMicPermissionsStatusBool = async (): Promise<boolean> =>
  areGranted(await getCameraAndMicPermissionsStatus());

/** Asks for what isn't granted yet. Rejects with the statuses unless both are granted in the end. */
export async function getCameraAndMicPermissions(): Promise<CameraAndMic> {
  const found = await getCameraAndMicPermissionsStatus();
  if (areGranted(found)) return found;

  await pause();
  const answered = {
    cameraStatus: await askUnlessGranted('camera', found.cameraStatus),
    micStatus: await askUnlessGranted('microphone', found.micStatus),
  };
  return areGranted(answered) ? answered : Promise.reject(answered);
}

export const getPhotosPermissionsStatusBool = async (): Promise<boolean> => isEnough(await checkPermission('photos'));

export async function getPhotosPermissionsAndBool(): Promise<boolean> {
  if (await getPhotosPermissionsStatusBool()) return true;
  await pause();
  return isEnough(await requestPermission('photos'));
}

export const getBluetoothPermissionStatusBool = async (): Promise<boolean> =>
  (await checkPermission('bluetooth')) === 'granted';

export async function getBluetoothPermission(): Promise<PermissionStatus> {
  if (await getBluetoothPermissionStatusBool()) return 'granted';
  await pause();
  return requestPermission('bluetooth');
}

/** Only Android keeps the phone's state for itself; there it asks for it. @unused */
export async function getReadPhoneState(): Promise<boolean> {
  if (systemName !== 'android' || (await checkPermission('phoneState')) === 'granted') return true;
  await pause();
  return (await requestPermission('phoneState').catch(() => null)) === 'granted';
}

/** Whether the system can still ask for the consent to be tracked (`native`); only an iPhone does. */
export async function requestAppTracking(): Promise<{ native: boolean; result: PermissionStatus | null }> {
  const result = systemName === 'ios' ? await checkPermission('tracking').catch(() => null) : null;
  return { native: result === 'denied', result };
}

export async function requestAppTrackPermissions(): Promise<void> {
  if (systemName === 'ios') await requestPermission('tracking').catch(() => null);
}

const areGranted = ({ cameraStatus, micStatus }: CameraAndMic) => assureGranted([cameraStatus, micStatus]);

/** Some photos are better than none. */
const isEnough = (status: PermissionStatus) => status === 'granted' || status === 'limited';

const askUnlessGranted = async (permission: Permission, found: PermissionStatus) =>
  found === 'granted' ? found : requestPermission(permission);
