import { useState } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';

import { getReferenceData } from '../service';

const staleAfterMinutes = 5;
/**
 * The screen renders fresh lists after the delay `fresh`. If the lists are stale, the request starts after the delay
 * `stale`.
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
  return {
    ready: hasDelayElapsed && (!wereListsStale || listsQuery.isSettled),
    failed: listsQuery.failure !== undefined,
    loading: listsQuery.isBusy,
    fetchData: () => void listsQuery.refresh(),
  };
}
