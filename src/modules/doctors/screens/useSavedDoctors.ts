import { useMemo } from 'react';

import { usePhilippineDay } from '@/core/hooks/usePhilippineDay';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorSearch } from '@/modules/directory/search/useDoctorSearch';

/** Fetches the current data of the saved doctors from the directory. The doctor who was saved last comes first. */
export function useSavedDoctors() {
  const savedDoctors = useAppSelector((state) => state.DoctorPatientsList.savedDoctors);
  const doctorTags = useMemo(() => {
    const getSavedTime = (doctorTag: string) => savedDoctors[doctorTag] ?? 0;
    return Object.keys(savedDoctors).sort((a, b) => getSavedTime(b) - getSavedTime(a));
  }, [savedDoctors]);
  const hasSavedDoctors = doctorTags.length > 0;

  const { fetchDoctors } = useDoctorSearch();
  const today = usePhilippineDay();
  // Fetch the doctors again each day, because their earliest schedules change. Don't fetch them again when the patient
  // removes a doctor on this screen, because the data of the other doctors stays valid.
  // biome-ignore lint/correctness/useExhaustiveDependencies: `refetchOnFocus` fetches doctors who were added elsewhere
  const { value: fetchedHits, ...query } = useQuery(
    () => fetchDoctors({ filters: { userTagList: doctorTags, limit: doctorTags.length } }),
    [today],
    { enabled: hasSavedDoctors, refetchOnFocus: true },
  );
  const hits = useMemo(() => {
    const findHit = (doctorTag: string) => fetchedHits?.find(({ _source: doctor }) => doctor.usertag === doctorTag);
    const hitsInOrder = doctorTags.map(findHit);
    return hitsInOrder.filter((hit) => hit !== undefined);
  }, [doctorTags, fetchedHits]);
  return { ...query, hits, hasSavedDoctors };
}
