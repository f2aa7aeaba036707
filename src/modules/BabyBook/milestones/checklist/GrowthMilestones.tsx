/*
 * Puts together the milestones screen: age tabs on top, and below them the checklist of the
 * selected age group. State and actions come from a single `useChecklist` call, whose result is
 * handed down, so the tabs, the list and the save button share the same edits. The outer component
 * first resolves the baby's current token, which may differ from the one in the route. The content
 * is then chosen in order: the view for children beyond the range, nothing without an age group, a
 * loading or error note, and finally the categories.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useTokenAfterRecordMerge } from '@/modules/healthRecords/babies/useBabies';
import { GrowthMilestoneCategoryOrder } from '@/modules/healthRecords/milestones/checklist';

import { MilestoneFinished } from '../MilestoneFinished';
import { AgeTabs } from './AgeTabs';
import { CategoryChecklist } from './CategoryChecklist';
import { MilestonesStatusBanner } from './MilestonesStatusBanner';
import { TipsAndActivitiesCard } from './TipsAndActivitiesCard';
import { AGE_BEYOND_MAX, useChecklist } from './useChecklist';

export function GrowthMilestones({ route }: ScreenProps<'profile/growthmilestones'>) {
  // The route may come without params, so both the object and the profile id have a fallback.
  const { profileID: tokenFromRoute = '', source: analyticsSource } = route.params ?? {};
  // The clinic can merge the baby's patient record (the data at one doctor) into another record, with another token.
  const currentToken = useTokenAfterRecordMerge(tokenFromRoute);
  // `tokenFromRoute` doesn't change after a merge. With `currentToken` as the key, unsaved changes would be lost.
  return <ChecklistScreen key={tokenFromRoute} profileID={currentToken} source={analyticsSource} />;
}

/**
 * Separate from the route component so that its state hangs on the key given there: a different
 * route token starts afresh, while a merged record keeps the state and just gets a new
 * `profileID`.
 */
function ChecklistScreen({ profileID, source: analyticsSource }: { profileID: string; source?: string }) {
  const checklist = useChecklist(profileID, analyticsSource);
  const { selectedTab, isBeyondMaxRange, isInEditMode, isSaving, leave, save, selectTab } = checklist;
  // The device's back key and the chevron in the top bar both call `leave`, so the two ways out
  // behave the same.
  useBackKey(leave);
  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      headType="chevron"
      title="Milestones"
      onPress={leave}
      showLoading={isSaving}
      lastComponentFloating={false}
      lastComponent={isInEditMode && <BottomButton onlyPrimary primaryTitle="Save Changes" onPressPrimary={save} />}
    >
      <AgeTabs selectedTab={selectedTab} isBeyondMaxRange={isBeyondMaxRange} onSelect={selectTab} />
      <AgeGroupChecklist checklist={checklist} />
    </PlainScreen>
  );
}

/**
 * Takes the parent's checklist as a prop. Calling `useChecklist` again here would create a second
 * set of hook state.
 */
function AgeGroupChecklist({ checklist }: { checklist: ReturnType<typeof useChecklist> }) {
  const {
    selectedTab,
    ageGroup,
    statusesById,
    status: groupStatus,
    isLoading,
    hasFailed,
    hasLoaded,
    retry,
  } = checklist;
  // Has to come before the check of `ageGroup`, because this tab isn't a regular age group and
  // could otherwise end up with an empty screen.
  if (selectedTab === AGE_BEYOND_MAX) return <MilestoneFinished />;
  if (!ageGroup) return null;
  // Covers both a load in progress and a load that ended without data, so the note reports a
  // failure as soon as loading stops. Once data has loaded, a later failure appears as a line
  // above the list instead, and the milestones stay usable.
  if (isLoading || !hasLoaded) {
    return <LoadingOrError contentName="The milestones" hasFailed={!isLoading} onRetry={retry} />;
  }
  // The key makes a new scroll view for each age group, so another tab starts at the top. The
  // checkboxes are mounted anew as well, so switching tabs isn't logged as a change of status.
  return (
    <ScrollView key={ageGroup.id} tabIndex={0} contentContainerStyle={styles.page}>
      {hasFailed && <LoadErrorLine contentName="The latest changes" onRetry={retry} />}
      {groupStatus && <MilestonesStatusBanner status={groupStatus} />}
      {GrowthMilestoneCategoryOrder.map((category) => (
        <CategoryChecklist
          key={category}
          category={category}
          ageGroupId={ageGroup.id}
          values={statusesById}
          isComplete={groupStatus === 'complete'}
          disabled={checklist.isBeyondMaxRange}
          onToggle={checklist.toggleMilestone}
        />
      ))}
      <TipsAndActivitiesCard selectedGroup={ageGroup} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { gap: 20, padding: 20 },
});
