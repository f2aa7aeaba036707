import { getPushPermission } from '../notifications/push';
import type { Permission, PermissionStatus } from './permissions.types';

/** To ask for a permission, the app opens a media stream with these constraints. */
const mediaConstraints: Partial<Record<Permission, MediaStreamConstraints>> = {
  camera: { video: true },
  microphone: { audio: true },
};

/** Returns the current status. Never asks the user. */
export async function checkPermission(permission: Permission): Promise<PermissionStatus> {
  // In a browser, the app needs no permission for the photos that the user picks, or for Bluetooth headsets.
  if (permission === 'photos' || permission === 'bluetooth') return 'granted';
  if (permission === 'notifications') {
    const pushPermission = await getPushPermission();
    // Numbers above 0 mean that push messages are allowed.
    return pushPermission > 0 ? 'granted' : 'denied';
  }
  if (permission === 'phoneState' || permission === 'tracking') return 'unavailable';
  if (!navigator.mediaDevices) return 'unavailable';
  const { state: browserState } = await navigator.permissions.query({ name: permission as PermissionName });
  if (browserState === 'granted') return 'granted';
  // The browser can't ask the user again.
  if (browserState === 'denied') return 'blocked';
  // The browser can still ask the user. `PermissionStatus` calls this "denied".
  return 'denied';
}

/** Asks the user for the permission if that is possible. Returns the new status. */
export async function requestPermission(permission: Permission): Promise<PermissionStatus> {
  const status = await checkPermission(permission);
  const constraints = mediaConstraints[permission];
  // For the camera and the microphone, "denied" means that the browser can still ask the user.
  const canAskUser = status === 'denied' && constraints !== undefined;
  if (!canAskUser) return status;
  try {
    const stream = await navigator.mediaDevices.getUserMedia(constraints);
    // The app needs the permission, not the stream.
    for (const track of stream.getTracks()) track.stop();
    return 'granted';
  } catch {
    return checkPermission(permission);
  }
}

/** Returns false, because a browser has no settings page for the app. */
export const openSettings = () => Promise.resolve(false);

export const openNotificationSettings = () => Promise.resolve(false);
