import { rejectAfter } from './rejectAfter';
import type { Coordinates, PositionLimits, PositionPermission } from './types';

/** Checks the permission without asking the user. The browser asks when `getCurrentPosition` is called. */
export async function requestPositionPermission(): Promise<PositionPermission> {
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  return state === 'denied' ? 'denied' : 'granted';
}

/** Returns the current position. After a timeout, rejects with an error whose `code` is 3. */
export async function getCurrentPosition(limits: PositionLimits): Promise<Coordinates> {
  const positionPromise = new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, { ...limits, enableHighAccuracy: true }),
  );
  // The browser's own timeout doesn't include the time in which the browser asks for permission.
  const position = await Promise.race([positionPromise, rejectAfter(limits.timeout)]);
  return position.coords;
}
