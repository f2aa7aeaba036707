import { useState } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useHasElapsed } from '@/core/hooks/timers';
import { useRead } from '@/core/reading/useRead';
import { store } from '@/core/store/store';

import { getReferenceData } from '../service';

function isStale() {
  const loaded = store.getState().Booking.allReferenceLastUpdate;
  return !loaded || utc_isOverXMinutes(loaded, 5);
}

/** Loads the directory's lists into the store shortly after a page has opened, unless they are fresh. */
export function useReferenceLists() {
  const [wasStale] = useState(isStale);
  const hasPaused = useHasElapsed(wasStale ? 600 : 400);
  const reading = useRead(() => getReferenceData(), [], { enabled: hasPaused && wasStale });
  return {
    ready: hasPaused && (!wasStale || reading.isSettled),
    failed: reading.failure !== undefined,
    loading: reading.isBusy,
    fetchData: () => void reading.refresh(),
  };
}
