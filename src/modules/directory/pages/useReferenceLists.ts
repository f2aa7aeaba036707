import { useState } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { store } from '@/core/store/store';

import { getReferenceData } from '../service';

const staleAfterMinutes = 5;
/** How long the hook waits after the component has mounted before it fetches stale lists. */
const fetchDelayMs = 600;
/** How long the component shows a spinner after it has mounted before it renders fresh lists. */
const renderDelayMs = 400;

const areListsStale = () => utc_isOverXMinutes(store.getState().Booking.allReferenceLastUpdate, staleAfterMinutes);

/**
 * Fetches the reference lists if the lists in the store are stale when the component mounts. `ready` tells the
 * component when to replace its spinner with the lists: after a short delay, and after the request if one was needed.
 */
export function useReferenceLists() {
  const [wereListsStale] = useState(areListsStale);
  const hasDelayElapsed = useHasElapsed(wereListsStale ? fetchDelayMs : renderDelayMs);
  const listsQuery = useQuery(() => getReferenceData(), [], { enabled: hasDelayElapsed && wereListsStale });
  const isWaitingForRequest = wereListsStale && !listsQuery.isSettled;
  return {
    ready: hasDelayElapsed && !isWaitingForRequest,
    failed: listsQuery.failure !== undefined,
    loading: listsQuery.isBusy,
    fetchData: () => void listsQuery.refresh(),
  };
}
