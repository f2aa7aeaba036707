import Check from '@tabler/icons/outline/check.svg';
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

import { MilestoneValues } from '../categories';
import { MilestoneProgressBar } from '../MilestoneProgressBar';
import { useMilestoneEventLogger } from './useChecklist';

type Props = {
  category: MilestoneCategory;
  ageGroup: AgeGroupID;
  values: Record<string, number>;
  isComplete: boolean;
  /** A plain list, without bar and marks. */
  disabled: boolean;
  toggle: (id: string) => void;
};

const { dodgerblue, gray100, mountainGreen } = Theme.Colors.brand;

export function CategoryChecklist({ category, ageGroup, values, isComplete, disabled, toggle }: Props) {
  const milestones = GrowthMilestonesChecklist[ageGroup][category].map((one) => ({ ...one, value: values[one.id] }));
  return (
    <View style={[styles.category, category !== GrowthMilestoneCategoryOrder.at(-1) && styles.divided]}>
      <MilestoneProgressBar
        size="big"
        category={category}
        values={milestones}
        showProgressBar={!disabled}
        progressColor={isComplete ? mountainGreen : undefined}
      />
      {milestones.map((milestone) =>
        disabled ? (
          <View key={milestone.id} style={styles.row}>
            <Text xClass={['Paragraph2', 'flex']}>{milestone.title}</Text>
          </View>
        ) : (
          <MilestoneToggler key={milestone.id} {...milestone} onPress={() => toggle(milestone.id)} />
        ),
      )}
    </View>
  );
}

function MilestoneToggler({ id, title, value, onPress }: Milestone & { value?: number; onPress: () => void }) {
  const log = useMilestoneEventLogger();
  const logCheck = useEffectEvent(() => log('milestone_check', { data: `mlstn_check:${value}`, id }));
  const drawn = useRef(value);
  useEffect(() => {
    if (drawn.current !== value) logCheck();
    drawn.current = value;
  }, [value]);

  const isChecked = value === MilestoneValues.achieved;
  return (
    <Touchable role="checkbox" aria-checked={isChecked} onPress={onPress} style={styles.row}>
      <Text xClass={['Paragraph2', 'flex']}>{title}</Text>
      <View style={[styles.mark, isChecked && styles.checked]}>
        {isChecked && <Check aria-hidden width={16} height={16} color="white" strokeWidth={3} />}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  category: { gap: 6 },
  divided: { paddingBottom: 14, borderBottomWidth: 1, borderColor: gray100 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, minHeight: 44 },
  mark: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 12,
    borderColor: dodgerblue,
  },
  checked: { borderColor: mountainGreen, backgroundColor: mountainGreen },
});
