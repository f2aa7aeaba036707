import * as Location from 'expo-location';
import { Platform } from 'react-native';

import { rejectAfter } from './rejectAfter';
import type { Coordinates, PositionLimits, PositionPermission } from './types';

export async function requestPositionPermission(): Promise<PositionPermission> {
  if (Platform.OS === 'ios' && !(await Location.hasServicesEnabledAsync())) return 'disabled';
  const { granted, android } = await Location.requestForegroundPermissionsAsync();
  return granted && android?.accuracy !== 'coarse' ? 'granted' : 'denied';
}

/** A failure has a `code` where the service gives one. */
export async function getCurrentPosition({ timeout, maximumAge }: PositionLimits): Promise<Coordinates> {
  const read = async () =>
    (await Location.getLastKnownPositionAsync({ maxAge: maximumAge })) ??
    Location.getCurrentPositionAsync({ accuracy: Location.Accuracy.High, distanceInterval: 0 });
  return (await Promise.race([read(), rejectAfter(timeout)])).coords;
}
