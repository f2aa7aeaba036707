import { useState } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';

import { getReferenceData } from '../service';

const staleAfterMinutes = 5;
const fetchDelayMs = 600;
const readyDelayMs = 400;

const areListsStale = () => utc_isOverXMinutes(store.getState().Booking.allReferenceLastUpdate, staleAfterMinutes);

/**
 * Fetches the reference lists (such as all hospitals) shortly after the component has mounted, if they are stale.
 * `ready` becomes true after the fetch or, if the lists aren't stale, after a short delay.
 */
export function useReferenceLists() {
  const [needsFetch] = useState(areListsStale);
  const delayMs = needsFetch ? fetchDelayMs : readyDelayMs;
  const hasDelayElapsed = useHasElapsed(delayMs);
  const listsQuery = useQuery(() => getReferenceData(), [], { enabled: needsFetch && hasDelayElapsed });
  const isFetchFinished = needsFetch ? listsQuery.isSettled : true;
  return {
    ready: hasDelayElapsed && isFetchFinished,
    failed: listsQuery.failure !== undefined,
    loading: listsQuery.isBusy,
    fetchData: () => void listsQuery.refresh(),
  };
}
