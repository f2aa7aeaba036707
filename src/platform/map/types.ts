import type { Ref } from 'react';

export type Coordinates = { latitude: number; longitude: number };

/** The visible part of a map: its center, and its height and width in degrees. */
export type Region = Coordinates & { latitudeDelta: number; longitudeDelta: number };

export type MapControl = {
  /** Moves the center of the map to this point. Keeps the zoom. */
  animateTo: (center: Coordinates, milliseconds: number) => void;
};

type MapEvents = {
  onRegionChange?: () => void;
  /** Called when the map has stopped moving, and when it is shown for the first time. */
  onRegionChangeComplete?: (region: Region) => void;
  onPress?: (point: Coordinates) => void;
};

export type MapViewProps = MapEvents & {
  ref?: Ref<MapControl>;
  initialRegion: Region;
  marker?: Coordinates;
  showsUserLocation?: boolean;
};

/** The size of a region that shows some streets. */
export const streetLevelZoom = { latitudeDelta: 0.012467504639079863, longitudeDelta: 0.011432580649866964 };

/** "disabled" means that the location services of an iPhone are turned off. */
export type PositionPermission = 'granted' | 'denied' | 'disabled';

/** In milliseconds. `maximumAge` is the highest age of a cached position. */
export type PositionLimits = { timeout: number; maximumAge: number };
