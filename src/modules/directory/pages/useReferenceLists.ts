import { useCallback, useEffect, useState } from 'react';

import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { store } from '@/core/store/store';

import { getReferenceData } from '../service';

function isStale() {
  const loaded = store.getState().Booking.allReferenceLastUpdate;
  return !loaded || utc_isOverXMinutes(loaded, 5);
}

/** Loads the directory's lists into the store shortly after a page has opened, unless they are fresh. */
export function useReferenceLists() {
  const [wasStale] = useState(isStale);
  const [loading, setLoading] = useState(false);
  const [outcome, setOutcome] = useState<'loaded' | 'failed'>();

  const fetchData = useCallback(async () => {
    setLoading(true);
    setOutcome(
      await getReferenceData().then(
        () => 'loaded' as const,
        () => 'failed' as const,
      ),
    );
    setLoading(false);
  }, []);

  useEffect(() => {
    const timer = wasStale ? setTimeout(fetchData, 600) : setTimeout(() => setOutcome('loaded'), 400);
    return () => clearTimeout(timer);
  }, [wasStale, fetchData]);

  return { ready: outcome !== undefined, failed: outcome === 'failed', loading, fetchData };
}
