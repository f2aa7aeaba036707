/*
 * Lists the milestones of one category for one age group under a big progress bar, as checkboxes
 * or, when disabled, as plain text. Statuses come from the parent and a press only reports the
 * milestone id, so a checkbox changes once the parent passes a new status. Each checkbox also
 * watches its own status and logs the changes, whatever caused them.
 */
import CheckIcon from '@tabler/icons/outline/check.svg';
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { AgeGroupID } from '@/modules/healthRecords/milestones/ageGroups';
import {
  GrowthMilestoneCategoryOrder,
  GrowthMilestonesChecklist,
  type Milestone,
  type MilestoneCategory,
} from '@/modules/healthRecords/milestones/checklist';

import { MilestoneStatuses } from '../categories';
import { MilestoneProgressBar } from '../MilestoneProgressBar';
import { useMilestoneEventLogger } from './useChecklist';

type Props = {
  category: MilestoneCategory;
  ageGroupId: AgeGroupID;
  /** The status of each milestone, by milestone id. A status is one of `MilestoneStatuses`. */
  values: Record<string, number>;
  /**
   * Affects just the colour of the progress bar. Without it, the bar has the colour of the
   * category.
   */
  isComplete: boolean;
  /** Shows the milestones without checkboxes and without the progress bar. */
  disabled: boolean;
  /**
   * Gets the id but no new status, so the parent decides what a press changes the status to.
   */
  onToggle: (milestoneId: string) => void;
};

const { dodgerblue, gray100, mountainGreen } = Theme.Colors.brand;

export function CategoryChecklist(props: Props) {
  const { category, ageGroupId, values: statusesById, isComplete, disabled, onToggle } = props;
  // Both ids have to exist in the checklist, since the list is used without a check for undefined.
  const milestones = GrowthMilestonesChecklist[ageGroupId][category];
  // A milestone missing from `values` gets an undefined status. It appears unchecked and still
  // counts in the total of the progress bar.
  const milestonesWithStatus = milestones.map((milestone) => ({ ...milestone, value: statusesById[milestone.id] }));
  // The last category in the display order has no divider below it.
  const isLastCategory = category === GrowthMilestoneCategoryOrder.at(-1);
  return (
    <View style={[styles.category, !isLastCategory && styles.categoryWithDivider]}>
      <MilestoneProgressBar
        size="big"
        category={category}
        values={milestonesWithStatus}
        showProgressBar={!disabled}
        progressColor={isComplete ? mountainGreen : undefined}
      />
      {milestonesWithStatus.map((milestone) =>
        disabled ? (
          <View key={milestone.id} style={styles.row}>
            <Text xClass={['Paragraph2', 'flex']}>{milestone.title}</Text>
          </View>
        ) : (
          <MilestoneToggler key={milestone.id} {...milestone} onPress={() => onToggle(milestone.id)} />
        ),
      )}
    </View>
  );
}

/**
 * The status is optional because a milestone may have no entry yet.
 */
type TogglerProps = Milestone & { value?: number; onPress: () => void };

function MilestoneToggler({ id: milestoneId, title, value: status, onPress }: TogglerProps) {
  const logMilestoneEvent = useMilestoneEventLogger();
  // Reads the current status and logger when called, so the effect below can depend on the status
  // alone and a new logger doesn't run it again.
  const logChange = useEffectEvent(() =>
    logMilestoneEvent('milestone_check', { data: `mlstn_check:${status}`, id: milestoneId }),
  );
  // Starts with the status at mount, so opening the list logs nothing. A ref is enough because the
  // previous status is never displayed.
  const previousStatusRef = useRef(status);
  // Logs each change of the status: by the user, and by newly fetched milestones.
  useEffect(() => {
    // A change from 0 to 1 logs `mlstn_check:1`, and back to 0 logs `mlstn_check:0`. A first
    // status that arrives after mounting also counts as a change from undefined.
    if (previousStatusRef.current !== status) logChange();
    previousStatusRef.current = status;
  }, [status]);

  // A flagged milestone looks the same as an unmarked one here. The progress bar above does tell
  // them apart.
  const isChecked = status === MilestoneStatuses.achieved;
  return (
    <Touchable role="checkbox" aria-checked={isChecked} onPress={onPress} style={styles.row}>
      <Text xClass={['Paragraph2', 'flex']}>{title}</Text>
      <View style={[styles.checkbox, isChecked && styles.checkedCheckbox]}>
        {isChecked && <CheckIcon aria-hidden width={16} height={16} color="white" strokeWidth={3} />}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  category: { gap: 6 },
  categoryWithDivider: { paddingBottom: 14, borderBottomWidth: 1, borderColor: gray100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 44 },
  checkbox: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 12,
    borderColor: dodgerblue,
  },
  checkedCheckbox: { borderColor: mountainGreen, backgroundColor: mountainGreen },
});
