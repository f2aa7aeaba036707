import { useMemo } from 'react';

import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';

/** Fetches the current data of the saved doctors from the directory. The doctor who was saved last comes first. */
export function useSavedDoctors() {
  const savedDoctors = useAppSelector((state) => state.DoctorPatientsList.savedDoctors);
  const usertags = useMemo(() => {
    const getSavedTime = (usertag: string) => savedDoctors[usertag] ?? 0;
    return Object.keys(savedDoctors).sort((a, b) => getSavedTime(b) - getSavedTime(a));
  }, [savedDoctors]);
  const hasSavedDoctors = usertags.length > 0;

  const { fetchDoctors } = useDoctorSearch();
  const today = usePhilippineDay();
  // After the patient removes a doctor on this screen, the data of the other doctors stays valid.
  // biome-ignore lint/correctness/useExhaustiveDependencies: `refetchOnFocus` fetches doctors who were added elsewhere
  const { value: fetchedHits, ...query } = useQuery(
    () => fetchDoctors({ filters: { userTagList: usertags, limit: usertags.length } }),
    [today],
    { enabled: hasSavedDoctors, refetchOnFocus: true },
  );
  const hits = useMemo(() => {
    const hitsInOrder = usertags.map((usertag) => fetchedHits?.find(({ _source }) => _source.usertag === usertag));
    return hitsInOrder.filter((hit) => hit !== undefined);
  }, [usertags, fetchedHits]);
  return { ...query, hits, hasSavedDoctors };
}
