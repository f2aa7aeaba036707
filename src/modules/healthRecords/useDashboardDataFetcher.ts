import { useCallback } from 'react';

import { useSelectedBaby } from './babies/useSelectedBaby';
import { useBirthdateInfo, useMilestoneData } from './milestones/useMilestoneData';
import { useMessages } from './useMessages';
import { useImmunizations } from './vaccines/useImmunizations';

/** Loads the selected baby's milestones, messages and vaccines: by itself at the start and for each other baby. */
export function useDashboardDataFetcher() {
  const { selectedBabyToken: token } = useSelectedBaby();
  const { ageGroup, isBelowMinRange, isBeyondMaxRange } = useBirthdateInfo(token);
  const milestones = useMilestoneData(token, ageGroup?.numberOfMonths, isBelowMinRange, isBeyondMaxRange);
  const messages = useMessages(token);
  const vaccines = useImmunizations(token);

  const refresh = useCallback(
    (force = false) => {
      void milestones.refresh(force);
      messages.refresh();
      void vaccines.refresh(force);
    },
    [milestones.refresh, messages.refresh, vaccines.refresh],
  );
  return {
    refresh,
    refreshing: milestones.refreshing || vaccines.refreshing,
    /** What is stored of them is old, or nothing. */
    lacksMilestones: milestones.hasFailed,
    lacksVaccines: vaccines.hasFailed,
  };
}
