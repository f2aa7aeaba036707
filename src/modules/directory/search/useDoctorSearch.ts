import { useState } from 'react';

import { useHeldState } from '../provider/useHeldState';
import type { BookingFilters, Found, PreparedHit } from '../types';
import { fetchSearchPage, withNextPage } from './fetchSearchPage';
import { useServerTimeMoment } from './useServerTimeMoment';

export type SearchRecord = Partial<Found> & { isFetching: boolean; promise?: Promise<PreparedHit[]> };

type Options = { filters?: BookingFilters; fetchMore?: boolean; requestID?: string };

/**
 * Searches that a screen keeps to itself, by request id ("default" without one). `fetchDoctors` never changes; it gives
 * the hits of its own page or rejects, and shares the request that is under way for its id.
 */
export function useDoctorSearch() {
  useServerTimeMoment();
  const [data, held] = useHeldState<Record<string, SearchRecord | undefined>>({});
  const [fetchDoctors] = useState(() => ({ filters = {}, fetchMore, requestID = 'default' }: Options = {}) => {
    const record = held.get()[requestID];
    if (record?.promise) return record.promise;

    const found = fetchMore && record?.data && record.hitIDs ? { data: record.data, hitIDs: record.hitIDs } : undefined;
    const promise = fetchSearchPage(filters, found).then(
      (page) => {
        held.merge({ [requestID]: { ...(found ? withNextPage(found, page) : page), isFetching: false } });
        return page.data.results.hits;
      },
      (failure) => {
        held.merge({ [requestID]: { ...record, isFetching: false } });
        throw failure;
      },
    );
    held.merge({ [requestID]: { ...record, isFetching: true, promise } });
    return promise;
  });
  return { data, fetchDoctors };
}
