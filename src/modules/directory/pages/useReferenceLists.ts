import { useState } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import { useRead } from '@/core/reading/useRead';
import { store } from '@/core/store/store';

import { getReferenceData } from '../service';

const staleAfterMinutes = 5;
/** The delay until the screen renders fresh lists, or until the request for stale lists starts. */
const delayMs = { fresh: 400, stale: 600 };

const areListsStale = () => utc_isOverXMinutes(store.getState().Booking.allReferenceLastUpdate, staleAfterMinutes);

/**
 * Fetches the reference lists into the store if they are stale when the component mounts. The request starts after a
 * short delay. `ready` turns true after the delay and the first attempt to fetch the lists.
 */
export function useReferenceLists() {
  const [wereListsStale] = useState(areListsStale);
  const hasDelayElapsed = useHasElapsed(wereListsStale ? delayMs.stale : delayMs.fresh);
  const query = useRead(() => getReferenceData(), [], { enabled: hasDelayElapsed && wereListsStale });
  return {
    ready: hasDelayElapsed && (!wereListsStale || query.isSettled),
    failed: query.failure !== undefined,
    loading: query.isBusy,
    fetchData: () => void query.refresh(),
  };
}
