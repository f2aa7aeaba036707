import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import { useQueryAfterTransitions } from '../useQueryAfterTransitions';
import { getAgeGroup } from './ageGroups';
import { getProfileMilestonesByMonth } from './service';

export function useBirthdateInfo(recordToken: string) {
  const birthdate = useDoctorAndPatient(recordToken).patient?.birthdate;
  return useMemo(() => ({ birthdate, ...getAgeGroup(birthdate) }), [birthdate]);
}

/** Fetches the milestones for the age of `months`. `milestonesData` can also contain milestones for other ages. */
export function useMilestoneData(recordToken: string, months = 0) {
  const milestonesData = useAppSelector((state) => state.GrowthMilestones[recordToken]);
  const enabled = !!recordToken && months > 0;
  const fetchMilestones = () => getProfileMilestonesByMonth(months, recordToken);
  const milestonesQuery = useQueryAfterTransitions(fetchMilestones, [months, recordToken], { enabled });
  return { milestonesData, ...milestonesQuery };
}
