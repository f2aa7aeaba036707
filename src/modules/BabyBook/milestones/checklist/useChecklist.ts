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
import { MilestoneValues } from '../categories';
import { allAchievedModal } from './AllMilestonesAchieved';

export const AGE_BEYOND_MAX = 'AGE_BEYOND_MAX';

export type TabID = AgeGroupID | typeof AGE_BEYOND_MAX;
export type GroupStatus = 'complete' | 'incomplete';

type Values = Record<string, number>;

const countAchieved = (values: Values) =>
  Object.values(values).filter((value) => value === MilestoneValues.achieved).length;

const isComplete = (values: Values) => countAchieved(values) === Object.keys(values).length;

const progressText = ({ id }: AgeGroup, values: Values) =>
  `mlstn:${id};mlstn_cmpltn:${((100 * countAchieved(values)) / Object.keys(values).length).toFixed(2)}`;

function statusOf(group: AgeGroup, current: AgeGroup, stored: Values): GroupStatus | undefined {
  if (isComplete(stored)) return 'complete';
  if (group.numberOfMonths < current.numberOfMonths) return 'incomplete';
  return undefined;
}

export function useMilestoneEventLogger() {
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  return (event: string, own: Record<string, string | undefined>) =>
    babyBookEventLogger(event, { ...generateAnalyticsBabyParams(), ...own });
}

/** One age group at a time: what is stored of it, with the parent's unsaved ticks laid over it. */
export function useChecklist(profileID: string, source?: string) {
  const navigation = useNavigation();
  const isMounted = useIsMounted();
  const log = useMilestoneEventLogger();
  const modals = useModalController();
  const feedback = useFeedbackPrompt('MILESTONE', 'modaltrigger_growthmilestones');
  const { ageGroup: current, isBeyondMaxRange } = useBirthdateInfo(profileID);
  const [chosen, setChosen] = useState<TabID>();
  const [ticks, setTicks] = useState<Values>({});

  const tab: TabID | undefined = chosen ?? (isBeyondMaxRange ? AGE_BEYOND_MAX : current?.id);
  const group = DisplayedAgeGroups.find(({ id }) => id === tab);
  const fetched = useMilestoneData(profileID, isBeyondMaxRange ? undefined : group?.numberOfMonths);
  const { milestonesData } = fetched;
  const stored: Values = Object.fromEntries(
    (group ? getMilestones(group.id) : []).map(({ id }) => [id, milestonesData?.[id]?.value ?? 0]),
  );
  const values = { ...stored, ...ticks };
  const changes = Object.fromEntries(Object.entries(ticks).filter(([id, value]) => value !== stored[id]));
  const isInEditMode = Object.keys(changes).length > 0;

  const logView = useEffectEvent(() => group && log('milestone_screen', { source, data: progressText(group, stored) }));
  // Each group and each answer is one event.
  useEffect(() => void logView(), [group, milestonesData]);

  const [save, isSaving] = useAsyncAction(async () => {
    if (!group) return;
    const saving = postProfileMilestonesByMonth(group.numberOfMonths, profileID, changes);
    const saved = await saving.catch(() => undefined);
    if (!saved) return showError('Failed to update milestones');
    const data = progressText(group, saved);
    log('milestone_save', { data });
    // The bottom area, which shows the screen's messages, goes with the button.
    showSuccess('Milestones updated successfully.', { fallbackToRoot: true });
    if (!isMounted()) return;
    setTicks({});
    if (feedback.isDue) feedback.prompt();
    if (!isComplete(saved)) return;
    const completed = group === DisplayedAgeGroups.at(-1);
    const type = completed ? 'everythingIsComplete' : 'thisGroupIsComplete';
    log('milestone_form_completed', { data: `${data};mlstn_cmpltntype:${type}` });
    modals.push(allAchievedModal, { params: { profileID, completed } });
  });

  usePreventLeaving(isSaving);

  function afterAsking(action: () => void) {
    const primaryAction = () => {
      setTicks({});
      action();
    };
    if (isInEditMode) modals.push(discardChangesModal, { options: { primaryAction } });
    else primaryAction();
  }
  useConfirmLeaveOnceSaved(isSaving, (goOn) => {
    if (isInEditMode) afterAsking(goOn);
    return isInEditMode;
  });

  return {
    tab,
    group,
    values,
    isBeyondMaxRange,
    isInEditMode,
    status: group && current && !isInEditMode ? statusOf(group, current, stored) : undefined,
    isLoading: fetched.isBusy,
    hasFailed: fetched.hasFailed,
    /** Each milestone of a group that has ever come is stored. */
    isKnown: Object.keys(stored).some((id) => milestonesData?.[id]),
    retry: fetched.refresh,
    toggle: (id: string) => setTicks({ ...ticks, [id]: Number(values[id] !== MilestoneValues.achieved) }),
    save,
    isSaving,
    leave: () => afterAsking(navigation.goBack),
    select: (id: TabID) =>
      afterAsking(() => {
        log('milestone_screen_age', { data: `mlstn:${id}` });
        setChosen(id);
      }),
  };
}
