import type { Ref } from 'react';

export type Coordinates = { latitude: number; longitude: number };

/** A centre, and how many degrees are seen around it. */
export type Region = Coordinates & { latitudeDelta: number; longitudeDelta: number };

export type MapControl = {
  /** Brings the point to the centre, at the same zoom. */
  animateTo: (centre: Coordinates, milliseconds: number) => void;
};

type MapEvents = {
  /** The map is moving. */
  onRegionChange?: () => void;
  /** It has settled; also once when it is first shown. */
  onRegionChangeComplete?: (region: Region) => void;
  onPress?: (point: Coordinates) => void;
};

export type MapViewProps = MapEvents & {
  ref?: Ref<MapControl>;
  initialRegion: Region;
  marker?: Coordinates;
  showsUserLocation?: boolean;
};

/** Some blocks of a town. */
export const streetSpans = { latitudeDelta: 0.012467504639079863, longitudeDelta: 0.011432580649866964 };

/** "disabled": an iPhone's location services are switched off. */
export type PositionPermission = 'granted' | 'denied' | 'disabled';

/** In milliseconds. */
export type PositionLimits = { timeout: number; maximumAge: number };
