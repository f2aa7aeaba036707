import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { useBabyQuery } from '../useBabyQuery';
import { getAgeGroup } from './ageGroups';
import { getProfileMilestonesByMonth } from './service';

export function useBirthdateInfo(token: string) {
  const birthdate = useDoctorAndPatient(token).patient?.birthdate;
  return useMemo(() => ({ birthdate, ...getAgeGroup(birthdate) }), [birthdate]);
}

/**
 * Fetches the baby's milestones of the age group whose `numberOfMonths` is `months`. `milestonesData` also contains the
 * milestones of other age groups that have been fetched before.
 */
export function useMilestoneData(token: string, months = 0) {
  const milestonesData = useAppSelector((state) => state.GrowthMilestones[token]);
  const enabled = !!token && months > 0;
  const milestonesQuery = useBabyQuery(() => getProfileMilestonesByMonth(months, token), [months, token], { enabled });
  return { milestonesData, ...milestonesQuery };
}
