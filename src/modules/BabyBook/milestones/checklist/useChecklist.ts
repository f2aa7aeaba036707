import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useModalController } from '@/core/modalStack/contexts';
import { useConfirmLeaveOnceSaved } from '@/core/navigation/useConfirmLeaveOnceSaved';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { type AgeGroup, type AgeGroupID, DisplayedAgeGroups } from '@/modules/healthRecords/milestones/ageGroups';
import { getMilestones } from '@/modules/healthRecords/milestones/checklist';
import { postProfileMilestonesByMonth } from '@/modules/healthRecords/milestones/service';
import { useBirthdateInfo, useMilestoneData } from '@/modules/healthRecords/milestones/useMilestoneData';

import { discardChangesModal } from '../../components/discardChangesModal';
import { useFeedbackPrompt } from '../../feedback/useFeedbackPrompt';
import { MilestoneStatuses } from '../categories';
import { allAchievedModal } from './AllMilestonesAchieved';

/** The id of the tab for children who are too old for the milestones. */
export const AGE_BEYOND_MAX = 'AGE_BEYOND_MAX';

export type TabID = AgeGroupID | typeof AGE_BEYOND_MAX;
export type GroupStatus = 'complete' | 'incomplete';

/** The status of each milestone, by milestone id. A status is one of `MilestoneStatuses`. */
type StatusesById = Record<string, number>;

const countAchieved = (statusesById: StatusesById) =>
  Object.values(statusesById).filter((status) => status === MilestoneStatuses.achieved).length;

const isComplete = (statusesById: StatusesById) => countAchieved(statusesById) === Object.keys(statusesById).length;

/** Returns the progress in the format of the analytics events. */
function formatProgress({ id }: AgeGroup, statusesById: StatusesById) {
  const achievedPercentage = (100 * countAchieved(statusesById)) / Object.keys(statusesById).length;
  return `mlstn:${id};mlstn_cmpltn:${achievedPercentage.toFixed(2)}`;
}

type StatusOptions = { ageGroup: AgeGroup; currentAgeGroup: AgeGroup; storedStatuses: StatusesById };

/** An unfinished age group isn't "incomplete" until the baby is old enough for the next group. */
function getGroupStatus({ ageGroup, currentAgeGroup, storedStatuses }: StatusOptions): GroupStatus | undefined {
  if (isComplete(storedStatuses)) return 'complete';
  const isPastGroup = ageGroup.numberOfMonths < currentAgeGroup.numberOfMonths;
  return isPastGroup ? 'incomplete' : undefined;
}

export function useMilestoneEventLogger() {
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  return (eventName: string, params: Record<string, string | undefined>) =>
    babyBookEventLogger(eventName, { ...generateAnalyticsBabyParams(), ...params });
}

/** Returns the stored milestones of the selected age group, together with the user's unsaved changes. */
export function useChecklist(profileID: string, source?: string) {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  const logMilestoneEvent = useMilestoneEventLogger();
  const modals = useModalController();
  const feedbackPrompt = useFeedbackPrompt('MILESTONE', 'modaltrigger_growthmilestones');
  const { ageGroup: currentAgeGroup, isBeyondMaxRange } = useBirthdateInfo(profileID);
  const [chosenTab, setChosenTab] = useState<TabID>();
  const [editedStatuses, setEditedStatuses] = useState<StatusesById>({});

  const initialTab = isBeyondMaxRange ? AGE_BEYOND_MAX : currentAgeGroup?.id;
  const selectedTab: TabID | undefined = chosenTab ?? initialTab;
  const ageGroup = DisplayedAgeGroups.find(({ id }) => id === selectedTab);
  // If the baby is older than the last age group, the screen shows no progress, so don't fetch it.
  const monthsToFetch = isBeyondMaxRange ? undefined : ageGroup?.numberOfMonths;
  const milestonesQuery = useMilestoneData(profileID, monthsToFetch);
  const { milestonesData } = milestonesQuery;

  const milestones = ageGroup ? getMilestones(ageGroup.id) : [];
  const storedStatuses: StatusesById = Object.fromEntries(
    milestones.map(({ id }) => [id, milestonesData?.[id]?.value ?? MilestoneStatuses.unmarked]),
  );
  const statusesById = { ...storedStatuses, ...editedStatuses };
  const changedEntries = Object.entries(editedStatuses).filter(([id, status]) => status !== storedStatuses[id]);
  const isInEditMode = changedEntries.length > 0;

  const logScreenView = useEffectEvent(() => {
    if (ageGroup) logMilestoneEvent('milestone_screen', { source, data: formatProgress(ageGroup, storedStatuses) });
  });
  useEffect(() => logScreenView(), [ageGroup, milestonesData]);

  const [save, isSaving] = useAsyncAction(async () => {
    if (!ageGroup) return;
    const changes = Object.fromEntries(changedEntries);
    const request = postProfileMilestonesByMonth(ageGroup.numberOfMonths, profileID, changes);
    const savedStatuses = await request.catch(() => undefined);
    if (!savedStatuses) {
      showError('Failed to update milestones');
      return;
    }

    const progress = formatProgress(ageGroup, savedStatuses);
    logMilestoneEvent('milestone_save', { data: progress });
    // The message appears above the save button, which disappears now. `fallbackToRoot` keeps the message visible.
    showSuccess('Milestones updated successfully.', { fallbackToRoot: true });
    if (!isMounted()) return;
    setEditedStatuses({});
    if (feedbackPrompt.isDue) feedbackPrompt.showPrompt();
    if (!isComplete(savedStatuses)) return;

    const isFinalGroup = ageGroup === DisplayedAgeGroups.at(-1);
    const completionType = isFinalGroup ? 'everythingIsComplete' : 'thisGroupIsComplete';
    logMilestoneEvent('milestone_form_completed', { data: `${progress};mlstn_cmpltntype:${completionType}` });
    modals.push(allAchievedModal, { params: { profileID, completed: isFinalGroup } });
  });

  usePreventLeaving(isSaving);

  function confirmDiscardAndRun(action: () => void) {
    const discardAndRun = () => {
      setEditedStatuses({});
      action();
    };
    if (isInEditMode) modals.push(discardChangesModal, { options: { primaryAction: discardAndRun } });
    else discardAndRun();
  }
  useConfirmLeaveOnceSaved(isSaving, (leaveScreen) => {
    if (isInEditMode) confirmDiscardAndRun(leaveScreen);
    return isInEditMode;
  });

  function toggleMilestone(id: string) {
    const isAchieved = statusesById[id] === MilestoneStatuses.achieved;
    const newStatus = isAchieved ? MilestoneStatuses.unmarked : MilestoneStatuses.achieved;
    setEditedStatuses({ ...editedStatuses, [id]: newStatus });
  }

  function selectTab(id: TabID) {
    confirmDiscardAndRun(() => {
      logMilestoneEvent('milestone_screen_age', { data: `mlstn:${id}` });
      setChosenTab(id);
    });
  }

  const canShowStatus = ageGroup && currentAgeGroup && !isInEditMode;
  return {
    selectedTab,
    /** Missing if the selected tab is `AGE_BEYOND_MAX`. */
    ageGroup,
    statusesById,
    isBeyondMaxRange,
    isInEditMode,
    status: canShowStatus ? getGroupStatus({ ageGroup, currentAgeGroup, storedStatuses }) : undefined,
    isLoading: milestonesQuery.isBusy,
    hasFailed: milestonesQuery.hasFailed,
    hasLoaded: milestones.some(({ id }) => milestonesData?.[id]),
    retry: milestonesQuery.refresh,
    toggleMilestone,
    save,
    isSaving,
    leave: () => confirmDiscardAndRun(navigation.goBack),
    selectTab,
  };
}
