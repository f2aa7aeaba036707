import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';

import { useThrottledRefresh } from '../useThrottledRefresh';
import { getAgeGroup } from './ageGroups';
import { getProfileMilestonesByMonth } from './service';

export function useBirthdateInfo(token: string) {
  const birthdate = useRecordPeople(token).patient?.birthdate;
  return useMemo(() => ({ birthdate, isBelowMinRange: false, ...getAgeGroup(birthdate) }), [birthdate]);
}

/** Fetches the answers of the age group of so many months; `milestonesData` holds those of every group fetched. */
export function useMilestoneData(token: string, months?: number, isBelowMinRange = false, isBeyondMaxRange = false) {
  const milestonesData = useAppSelector((state) => state.GrowthMilestones[token]);
  const isInRange = !isBelowMinRange && !isBeyondMaxRange;
  const load = useMemo(
    () => (token && months && isInRange ? () => getProfileMilestonesByMonth(months, token) : undefined),
    [token, months, isInRange],
  );
  const { refresh, refreshing, setRefreshing } = useThrottledRefresh(load);
  return { milestonesData, refreshing, refresh, setRefreshing };
}
