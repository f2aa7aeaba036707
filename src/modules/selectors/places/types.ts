import type { Coordinates } from '@/platform/map/types';

import type { ReturnTarget } from '../returnSelectorResult';

export type Location = { address: string; city: string; coordinates: Coordinates };

/** The route params of the map on which the patient selects a location. */
export type MapLocationParams = ReturnTarget & {
  /** The map opens at the phone's position, even if there is a `locationItem`. */
  needCurrentLocation?: boolean;
  /**
   * The map opens at this location. If the coordinates are missing, as in a search suggestion, the map finds them with
   * `fullText`.
   */
  locationItem?: Partial<Location> & { fullText?: string };
};
