import { getPushPermission } from '../notifications/push';
import type { Permission, PermissionStatus } from './permissions.types';

/** What a browser asks for itself: the device that the page wants to use. */
const devices: Partial<Record<Permission, MediaStreamConstraints>> = {
  camera: { video: true },
  microphone: { audio: true },
};

/** The status now, without asking the user. */
export async function checkPermission(permission: Permission): Promise<PermissionStatus> {
  if (permission === 'photos' || permission === 'bluetooth') return 'granted';
  if (permission === 'notifications') return (await getPushPermission()) > 0 ? 'granted' : 'denied';
  if (!devices[permission] || !navigator.mediaDevices) return 'unavailable';
  const { state } = await navigator.permissions.query({ name: permission as PermissionName });
  return state === 'granted' ? 'granted' : state === 'denied' ? 'blocked' : 'denied';
}

/** Asks the user where that is possible, and gives the status after it. */
export async function requestPermission(permission: Permission): Promise<PermissionStatus> {
  const status = await checkPermission(permission);
  if (status !== 'denied' || !devices[permission]) return status;
  try {
    const stream = await navigator.mediaDevices.getUserMedia(devices[permission]);
    for (const track of stream.getTracks()) track.stop();
    return 'granted';
  } catch {
    return checkPermission(permission);
  }
}

/** The app's page in the system's settings; false where there is none to open. */
export const openSettings = () => Promise.resolve(false);

/** The settings of the app's notifications; false where there are none to open. */
export const openNotificationSettings = () => Promise.resolve(false);
