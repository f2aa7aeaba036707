import { rejectAfter } from './rejectAfter';
import type { Coordinates, PositionLimits, PositionPermission } from './types';

/** A browser puts its question only when the position is asked for. */
export async function requestPositionPermission(): Promise<PositionPermission> {
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  return state === 'denied' ? 'denied' : 'granted';
}

/** A failure has a `code` where the service gives one. */
export async function getCurrentPosition(limits: PositionLimits): Promise<Coordinates> {
  const reading = new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, { ...limits, enableHighAccuracy: true }),
  );
  // Its own time-out doesn't run while that question stands unanswered.
  return (await Promise.race([reading, rejectAfter(limits.timeout)])).coords;
}
