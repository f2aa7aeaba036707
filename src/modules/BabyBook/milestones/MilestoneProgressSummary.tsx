/*
 * Shows a baby's milestone progress as a pressable card that leads to the full checklist. The
 * baby's age group selects the checklist, the stored values are merged into it, and the result
 * feeds both the progress bars and the `onWidgetRender` report. Until something is stored for the
 * age group, a loading or error note takes the place of the bars. A note for new users stays on
 * the card until it is closed, which is remembered in the system settings.
 */
import { useNavigation } from '@react-navigation/native';
import NotepadPicture from 'fluentui-emoji/icons/flat/memo.svg';
import { useEffect, useEffectEvent, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { accessibleGroupProps } from '@/components/buttons/accessibleGroupProps';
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

/**
 * The key is used both to read and to write the setting. If it changed, users who have closed the
 * note would see it again.
 */
const SystemSettings__MilestonesOnboarded = 'BabyBook__MilestonesOnboarded';

type Props = WidgetProps & {
  profileID: string;
  /**
   * Has two effects: with milestones on the card it adds a short note beside the title, and
   * without them it is passed to `LoadingOrError`.
   */
  hasFailed?: boolean;
  onRetry: () => void;
};

/**
 * The dashboard card with the progress in each category of milestones. Reads the milestones from the store, because the
 * dashboard fetches them.
 */
export function MilestoneProgressSummary({ profileID, hasFailed = false, onRetry, onWidgetRender }: Props) {
  const navigation = useNavigation();
  const { ageGroup, isBeyondMaxRange } = useBirthdateInfo(profileID);
  const storedMilestones = useAppSelector((state) => state.GrowthMilestones[profileID]);
  // Any truthy value counts as onboarded. The stored value is the time at which the note was
  // closed, but the card doesn't read the time itself.
  const isOnboarded = useAppSelector((state) => Boolean(state.System.settings[SystemSettings__MilestonesOnboarded]));

  // Memoized because the result is also the dependency of the reporting effect. A new array on
  // each render would send a report each time.
  const milestonesByCategory = useMemo(() => {
    if (!ageGroup) return [];
    return GrowthMilestoneCategoryOrder.map((category) => {
      const milestones = GrowthMilestonesChecklist[ageGroup.id][category];
      // Stored fields are spread last, so they win over fields of the same name in the checklist.
      // A milestone with nothing stored keeps just its checklist fields and has no `value`, so it
      // counts as neither achieved nor flagged.
      const milestonesWithValues = milestones.map((milestone) => ({
        ...milestone,
        ...storedMilestones?.[milestone.id],
      }));
      // Without `as const`, the type would be an array that mixes categories and milestones, and
      // the destructuring below would lose the type of each part.
      return [category, milestonesWithValues] as const;
    });
  }, [ageGroup, storedMilestones]);
  // One stored milestone of the current age group is enough. Entries stored for another age group
  // alone don't count, so the card shows the loading note when a baby moves up to a group with
  // nothing stored.
  const hasStoredMilestones = milestonesByCategory.some(([, milestones]) =>
    milestones.some(({ id }) => storedMilestones?.[id]),
  );
  // A baby without an age group has no milestones to load.
  const isLoaded = !ageGroup || hasStoredMilestones;

  // Calls the latest `onWidgetRender` without being a dependency of the effect, so a parent that
  // passes a new function on each render doesn't cause repeated reports.
  const reportMilestones = useEffectEvent((summaryValues: object) =>
    onWidgetRender?.('MilestoneProgressSummary', { summaryValues }),
  );
  // Reports on the first render too, even before anything is stored, and again whenever the age
  // group or the stored milestones change. The pairs become an object with the categories as keys,
  // which is empty without an age group.
  useEffect(() => {
    reportMilestones(Object.fromEntries(milestonesByCategory));
  }, [milestonesByCategory]);

  // Shared by the whole card and its title row, so a press on either opens the same screen. The
  // source is passed on to the checklist for analytics.
  const openChecklist = () =>
    navigation.navigate(ScreenNames.profileGrowthMilestones, { profileID, source: 'dashboard' });
  // Writes to the settings that `isOnboarded` reads from the store, so no local state is needed to
  // hide the note.
  const closeOnboardingNote = () =>
    store.dispatch(System.updateSettings(SystemSettings__MilestonesOnboarded, getCurrentTime().toISOString()));

  return (
    <ShadowPanel {...accessibleGroupProps} onPress={openChecklist} style={styles.card}>
      <Touchable onPress={openChecklist} style={styles.row}>
        <Text xClass={['Title3', 'flex']}>Milestone Progress</Text>
        {/* The error text is beside the title. On a separate line, the text would push down the cards while the
            user may be pressing a card. */}
        {hasFailed && isLoaded && (
          <Text xClass={['Body3', 'gray600', 'textRight']} style={styles.outdatedNote}>
            May not be up to date
          </Text>
        )}
        <View style={styles.chevron}>
          <ChevronRight />
        </View>
      </Touchable>
      {isBeyondMaxRange && <MilestoneFinished />}
      {isLoaded ? (
        milestonesByCategory.map(([category, milestones]) => (
          <MilestoneProgressBar key={category} category={category} values={milestones} />
        ))
      ) : (
        <View style={styles.barsPlaceholder}>
          <LoadingOrError contentName="The milestones" hasFailed={hasFailed} onRetry={onRetry} />
        </View>
      )}
      {!isOnboarded && <MilestoneProgressOnboardingNote onClose={closeOnboardingNote} />}
    </ShadowPanel>
  );
}

/**
 * Holds no state of its own. The card decides whether to render it and what closing it does.
 */
const MilestoneProgressOnboardingNote = ({ onClose }: { onClose: () => void }) => (
  <View style={[styles.row, styles.note]}>
    <NotepadPicture aria-hidden width={28} height={28} />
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
  outdatedNote: { width: 80, marginVertical: -5 },
  /** As high as the four progress bars, so that the cards below don't move when the bars appear. */
  barsPlaceholder: { minHeight: 108 },
  chevron: { padding: 4, borderRadius: 12, backgroundColor: gray50 },
  note: { padding: 10, borderRadius: 8, backgroundColor: background },
});
