import { useNavigation } from '@react-navigation/native';
import Memo from 'fluentui-emoji/icons/flat/memo.svg';
import { useEffect, useEffectEvent, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { pressableGroupProps } from '@/components/buttons/pressableGroupProps';
import { Touchable } from '@/components/buttons/Touchable';
import { ChevronRight } from '@/components/icons/ChevronRight';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { getCurrentTime } from '@/core/clock';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GrowthMilestoneCategoryOrder, GrowthMilestonesChecklist } from '@/modules/healthRecords/milestones/checklist';
import { useBirthdateInfo } from '@/modules/healthRecords/milestones/useMilestoneData';

import { CloseButton } from '../components/CloseButton';
import { ScreenNames } from '../routeNames';
import type { WidgetProps } from '../widgets';
import { MilestoneFinished } from './MilestoneFinished';
import { MilestoneProgressBar } from './MilestoneProgressBar';

const SystemSettings__MilestonesOnboarded = 'BabyBook__MilestonesOnboarded';

type Props = WidgetProps & {
  profileID: string;
  hasFailed?: boolean;
  onRetry: () => void;
};

/** The dashboard's card. It fetches nothing itself. */
export function MilestoneProgressSummary({ profileID, hasFailed = false, onRetry, onWidgetRender }: Props) {
  const navigation = useNavigation();
  const { ageGroup, isBeyondMaxRange } = useBirthdateInfo(profileID);
  const stored = useAppSelector((state) => state.GrowthMilestones[profileID]);
  const isOnboarded = useAppSelector((state) => Boolean(state.System.settings[SystemSettings__MilestonesOnboarded]));

  const bars = useMemo(() => {
    if (!ageGroup) return [];
    return GrowthMilestoneCategoryOrder.map((category) => {
      const milestones = GrowthMilestonesChecklist[ageGroup.id][category];
      return [category, milestones.map((milestone) => ({ ...milestone, ...stored?.[milestone.id] }))] as const;
    });
  }, [ageGroup, stored]);
  const isKnown = !ageGroup || bars.some(([, values]) => values.some(({ id }) => stored?.[id]));
  const report = useEffectEvent((summaryValues: object) =>
    onWidgetRender?.('MilestoneProgressSummary', { summaryValues }),
  );
  useEffect(() => void report(Object.fromEntries(bars)), [bars]);

  const open = () => navigation.navigate(ScreenNames.profileGrowthMilestones, { profileID, source: 'dashboard' });
  const closeNote = () =>
    store.dispatch(System.updateSettings(SystemSettings__MilestonesOnboarded, getCurrentTime().toISOString()));

  return (
    <ShadowPanel {...pressableGroupProps} onPress={open} style={styles.card}>
      <Touchable onPress={open} style={styles.row}>
        <Text xClass={['Title3', 'flex']}>Milestone Progress</Text>
        {/* A line of its own would push the cards below away under the thumb. */}
        {hasFailed && isKnown && (
          <Text xClass={['Body3', 'gray600', 'textRight']} style={styles.old}>
            May not be up to date
          </Text>
        )}
        <View style={styles.badge}>
          <ChevronRight />
        </View>
      </Touchable>
      {isBeyondMaxRange && <MilestoneFinished />}
      {isKnown ? (
        bars.map(([category, values]) => <MilestoneProgressBar key={category} category={category} values={values} />)
      ) : (
        <View style={styles.bars}>
          <LoadingOrError contentName="The milestones" hasFailed={hasFailed} onRetry={onRetry} />
        </View>
      )}
      {!isOnboarded && <MilestoneProgressOnboardingNote onClose={closeNote} />}
    </ShadowPanel>
  );
}

const MilestoneProgressOnboardingNote = ({ onClose }: { onClose: () => void }) => (
  <View style={[styles.row, styles.note]}>
    <Memo aria-hidden width={28} height={28} />
    <Text xClass={['Label1', 'flex']}>
      Check off <Text xClass="Label2">milestones</Text> as your baby grows. If you notice delays, share this with your
      doctor during your next visit
    </Text>
    <CloseButton size={28} onPress={onClose} />
  </View>
);

const { background, gray50 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  old: { width: 80, marginVertical: -5 },
  /** As high as the four bars will be. */
  bars: { minHeight: 108 },
  badge: { padding: 4, borderRadius: 12, backgroundColor: gray50 },
  note: { padding: 10, borderRadius: 8, backgroundColor: background },
});
