import { useState } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';

import { getReferenceData } from '../service';

const staleAfterMinutes = 5;
const fetchDelayMs = 600;
const renderDelayMs = 400;

const areListsStale = () => utc_isOverXMinutes(store.getState().Booking.allReferenceLastUpdate, staleAfterMinutes);

/**
 * Fetches the reference lists (such as all hospitals) if they are stale when the component mounts. The component shows
 * a spinner until `ready` is true.
 */
export function useReferenceLists() {
  const [needsFetch] = useState(areListsStale);
  const hasDelayElapsed = useHasElapsed(needsFetch ? fetchDelayMs : renderDelayMs);
  const listsQuery = useQuery(() => getReferenceData(), [], { enabled: needsFetch && hasDelayElapsed });
  const isFetchFinished = needsFetch ? listsQuery.isSettled : true;
  return {
    ready: hasDelayElapsed && isFetchFinished,
    failed: listsQuery.failure !== undefined,
    loading: listsQuery.isBusy,
    fetchData: () => void listsQuery.refresh(),
  };
}
