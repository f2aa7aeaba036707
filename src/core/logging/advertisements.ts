import { useEffect } from 'react';

import { logEvent } from './logging';

/** Props of a component that can be shown as an advertisement. */
export type AdvertisedProps = { _viewADID?: string; _viewSource?: string };

/** Logs a view of each advertisement in the viewport. `visibleIds` is a single id, or several separated by commas. */
export function useLogAdvertisementViews(visibleIds: string | undefined, source: string): void {
  useEffect(() => {
    if (!visibleIds) return;
    for (const id of visibleIds.split(',')) logEvent('Advertisement__View')({ id, source });
  }, [visibleIds, source]);
}

export function logAdvertisementOpened({ _viewADID: id, _viewSource: source }: AdvertisedProps): void {
  if (id && source) logEvent('Advertisement__Opened')({ id, source });
}
