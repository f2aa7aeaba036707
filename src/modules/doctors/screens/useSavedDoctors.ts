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
  // biome-ignore lint/correctness/useExhaustiveDependencies: doctors are saved on other screens, so refetch on focus
  const { value: fetchedDoctors, ...query } = useQuery(
    () => fetchDoctors({ filters: { userTagList: doctorTags, limit: doctorTags.length } }),
    // Schedules are outdated after midnight.
    [today],
    { enabled: hasSavedDoctors, refetchOnFocus: true },
  );
  // Leaves out doctors whom the patient has removed since the request.
  const doctors = useMemo(() => {
    const findDoctor = (doctorTag: string) => fetchedDoctors?.find(({ _source }) => _source.usertag === doctorTag);
    const sortedDoctors = doctorTags.map(findDoctor);
    return sortedDoctors.filter((doctor) => doctor !== undefined);
  }, [doctorTags, fetchedDoctors]);
  return { ...query, doctors, hasSavedDoctors };
}
