import { useEffect } from 'react';

import { logEvent } from './logging';

/** What a card gets where it stands as an advertisement: its id, and the place. */
export type AdvertisedProps = { _viewADID?: string; _viewSource?: string };

/** Counts what is in sight, anew whenever that changes: one id, or several joined by commas. */
export function useAdvertisementViews(seenIDs: string | undefined, source: string): void {
  useEffect(() => {
    if (seenIDs) for (const id of seenIDs.split(',')) logEvent('Advertisement__View')({ id, source });
  }, [seenIDs, source]);
}

export function logAdvertisementOpened({ _viewADID: id, _viewSource: source }: AdvertisedProps): void {
  if (id && source) logEvent('Advertisement__Opened')({ id, source });
}
