import { useCallback, useEffect, useMemo, useState } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { useNewest } from '@/core/hooks/useNewest';
import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';
import type { PreparedHit } from '@/modules/directory/types';

/** The saved doctors as the directory has them now, the last one saved first. */
export function useSavedDoctors() {
  const saved = useAppSelector((state) => state.DoctorPatientsList.savedDoctors);
  const tags = useMemo(() => Object.keys(saved).sort((a, b) => (saved[b] ?? 0) - (saved[a] ?? 0)), [saved]);
  const isInFront = useInFront();
  const today = usePhilippineDay();
  const { fetchDoctors } = useDoctorSearch();
  const ask = useNewest();
  const [found, setFound] = useState<PreparedHit[]>([]);
  const [isFetching, setFetching] = useState(true);

  const refresh = useCallback(async () => {
    const isNewest = ask();
    if (!tags.length) return;
    setFetching(true);
    const hits = await fetchDoctors({ filters: { userTagList: tags, limit: tags.length } }).catch(() => []);
    if (!isNewest()) return;
    setFound(hits);
    setFetching(false);
  }, [ask, fetchDoctors, tags]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the schedules change with the day
  useEffect(() => {
    if (isInFront) void refresh();
  }, [isInFront, refresh, today]);

  const hits = useMemo(
    () => tags.flatMap((tag) => found.find(({ _source }) => _source.usertag === tag) ?? []),
    [tags, found],
  );
  const hasSaved = tags.length > 0;
  return { hits, hasSaved, isFetching: hasSaved && isFetching, retry: refresh };
}
