import { useState } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';

import { getReferenceData } from '../service';

const staleAfterMinutes = 5;
/**
 * Delays after the component has mounted: until fresh lists are `ready`, and until the request for stale lists starts.
 */
const delayMs = { fresh: 400, stale: 600 };

const areListsStale = () => utc_isOverXMinutes(store.getState().Booking.allReferenceLastUpdate, staleAfterMinutes);

/**
 * If the reference lists in the store are stale when the component mounts, fetches them after a short delay. `ready` is
 * false until the delay is over and the first request has succeeded or failed.
 */
export function useReferenceLists() {
  const [wereListsStale] = useState(areListsStale);
  const hasDelayElapsed = useHasElapsed(wereListsStale ? delayMs.stale : delayMs.fresh);
  const listsQuery = useQuery(() => getReferenceData(), [], { enabled: hasDelayElapsed && wereListsStale });
  const areListsUpdated = !wereListsStale || listsQuery.isSettled;
  return {
    ready: hasDelayElapsed && areListsUpdated,
    failed: listsQuery.failure !== undefined,
    loading: listsQuery.isBusy,
    fetchData: () => void listsQuery.refresh(),
  };
}
