import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { useBabyRead } from '../useBabyRead';
import { getAgeGroup } from './ageGroups';
import { getProfileMilestonesByMonth } from './service';

export function useBirthdateInfo(token: string) {
  const birthdate = useDoctorAndPatient(token).patient?.birthdate;
  return useMemo(() => ({ birthdate, ...getAgeGroup(birthdate) }), [birthdate]);
}

/** Fetches the answers of the age group of so many months; `milestonesData` holds those of every group fetched. */
export function useMilestoneData(token: string, months = 0) {
  const milestonesData = useAppSelector((state) => state.GrowthMilestones[token]);
  const isWanted = !!token && months > 0;
  const reading = useBabyRead(() => getProfileMilestonesByMonth(months, token), [months, token], { enabled: isWanted });
  return { milestonesData, ...reading };
}
