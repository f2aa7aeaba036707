import { useMemo } from 'react';

import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';

/** The saved doctors as the directory has them now, the last one saved first. */
export function useSavedDoctors() {
  const saved = useAppSelector((state) => state.DoctorPatientsList.savedDoctors);
  const tags = useMemo(() => Object.keys(saved).sort((a, b) => (saved[b] ?? 0) - (saved[a] ?? 0)), [saved]);
  const hasSaved = tags.length > 0;
  const { fetchDoctors } = useDoctorSearch();
  const today = usePhilippineDay();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the schedules change with the day, but not with the list
  const { value: found, ...reading } = useRead(
    () => fetchDoctors({ filters: { userTagList: tags, limit: tags.length } }),
    [today],
    { enabled: hasSaved, refetchOnFocus: true },
  );
  const hits = useMemo(
    () => tags.flatMap((tag) => found?.find(({ _source }) => _source.usertag === tag) ?? []),
    [tags, found],
  );
  return { ...reading, hits, hasSaved };
}
