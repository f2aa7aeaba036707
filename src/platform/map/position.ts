import { rejectAfter } from './rejectAfter';
import type { Coordinates, PositionLimits, PositionPermission } from './types';

/** Doesn't ask the user yet. A browser asks when `getCurrentPosition` is called. */
export async function requestPositionPermission(): Promise<PositionPermission> {
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  return state === 'denied' ? 'denied' : 'granted';
}

/** Can reject with an error that has a `code`. The code for a timeout is 3. */
export async function getCurrentPosition(limits: PositionLimits): Promise<Coordinates> {
  const positionPromise = new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, { ...limits, enableHighAccuracy: true }),
  );
  // The browser's own timeout doesn't run while it asks the user for permission.
  const position = await Promise.race([positionPromise, rejectAfter(limits.timeout)]);
  return position.coords;
}
