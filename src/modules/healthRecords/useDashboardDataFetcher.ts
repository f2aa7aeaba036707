import { useSelectedBaby } from './babies/useSelectedBaby';
import { useBirthdateInfo, useMilestoneData } from './milestones/useMilestoneData';
import { useMessages } from './useMessages';
import { useImmunizationCardSummary, useImmunizations } from './vaccines/useImmunizations';

export function useDashboardDataFetcher() {
  const { selectedBabyToken: token } = useSelectedBaby();
  const { ageGroup } = useBirthdateInfo(token);
  const milestones = useMilestoneData(token, ageGroup?.numberOfMonths);
  const messages = useMessages(token);
  const vaccines = useImmunizations(token);

  function refreshAfterPull() {
    milestones.refreshAfterPull();
    messages.refresh();
    vaccines.refreshAfterPull();
  }
  // The spinner doesn't wait for the chat messages, because `useMessages` doesn't return whether it is fetching them.
  const refreshing = milestones.isBusy || vaccines.isBusy;
  const vaccineSummary = useImmunizationCardSummary(vaccines.isSettled);
  return { refreshAfterPull, refreshing, milestones, vaccines, vaccineSummary };
}
