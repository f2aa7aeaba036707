import * as Location from 'expo-location';
import { Platform } from 'react-native';

import { rejectAfter } from './rejectAfter';
import type { Coordinates, PositionLimits, PositionPermission } from './types';

/** Asks the user for permission to read the precise position. */
export async function requestPositionPermission(): Promise<PositionPermission> {
  if (Platform.OS === 'ios' && !(await Location.hasServicesEnabledAsync())) return 'disabled';
  const { granted, android } = await Location.requestForegroundPermissionsAsync();
  const isPrecise = android?.accuracy !== 'coarse';
  return granted && isPrecise ? 'granted' : 'denied';
}

/** Returns the current position. After a timeout, rejects with an error whose `code` is 3. */
export async function getCurrentPosition({ timeout, maximumAge }: PositionLimits): Promise<Coordinates> {
  const position = await Promise.race([getLastOrNewPosition(maximumAge), rejectAfter(timeout)]);
  return position.coords;
}

async function getLastOrNewPosition(maximumAge: number): Promise<Location.LocationObject> {
  const lastPosition = await Location.getLastKnownPositionAsync({ maxAge: maximumAge });
  return lastPosition ?? Location.getCurrentPositionAsync({ accuracy: Location.Accuracy.High, distanceInterval: 0 });
}
