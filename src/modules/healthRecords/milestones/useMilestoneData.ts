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
  const isWanted = token && months && !isBelowMinRange && !isBeyondMaxRange;
  const reading = useThrottledRefresh(isWanted ? `${token}/${months}` : '', () =>
    getProfileMilestonesByMonth(months ?? 0, token),
  );
  return { milestonesData, ...reading };
}
