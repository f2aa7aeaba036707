import { logEvent } from './logging';

/** What a card gets where it stands as an advertisement: its id, and the place. */
export type AdvertisedProps = { _viewADID?: string; _viewSource?: string };

export function logAdvertisementOpened({ _viewADID: id, _viewSource: source }: AdvertisedProps): void {
  if (id && source) logEvent('Advertisement__Opened')({ id, source });
}
