import type { Coordinates } from '@/platform/map/types';

import type { SelectorRequest } from '../returnSelectorResult';

export type Location = { address: string; city: string; coordinates: Coordinates };

export type MapLocationParams = SelectorRequest & {
  /** Starts from the phone's position, whatever else is given. */
  needCurrentLocation?: boolean;
  /** The place to start from, or a suggestion whose text has yet to be looked up. */
  locationItem?: Partial<Location> & { fullText?: string };
};
