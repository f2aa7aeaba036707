import { ScrollView, StyleSheet } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useBackKey } from '@/core/hooks/useBackKey';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useCurrentToken } from '@/modules/healthRecords/babies/useBabies';
import { GrowthMilestoneCategoryOrder } from '@/modules/healthRecords/milestones/checklist';

import { MilestoneFinished } from '../MilestoneFinished';
import { AgeTabs } from './AgeTabs';
import { CategoryChecklist } from './CategoryChecklist';
import { MilestonesStatusBanner } from './MilestonesStatusBanner';
import { TipsAndActivitiesCard } from './TipsAndActivitiesCard';
import { AGE_BEYOND_MAX, useChecklist } from './useChecklist';

export function GrowthMilestones({ route }: ScreenProps<'profile/growthmilestones'>) {
  const { profileID = '', source } = route.params ?? {};
  return <Checklist key={profileID} profileID={useCurrentToken(profileID)} source={source} />;
}

function Checklist({ profileID, source }: { profileID: string; source?: string }) {
  const checklist = useChecklist(profileID, source);
  const { tab, isBeyondMaxRange, isInEditMode, isSaving, leave, save, select } = checklist;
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
      <AgeTabs selected={tab} isBeyondMaxRange={isBeyondMaxRange} onSelect={select} />
      <Body {...checklist} />
    </PlainScreen>
  );
}

function Body({ tab, group, values, status, toggle, ...state }: ReturnType<typeof useChecklist>) {
  if (tab === AGE_BEYOND_MAX) return <MilestoneFinished />;
  if (!group) return null;
  if (state.isLoading || !state.isKnown) {
    return <LoadingOrError contentName="The milestones" hasFailed={!state.isLoading} onRetry={state.retry} />;
  }
  return (
    <ScrollView key={group.id} tabIndex={0} contentContainerStyle={styles.page}>
      {state.hasFailed && <LoadErrorLine contentName="The latest changes" onRetry={state.retry} />}
      {status && <MilestonesStatusBanner status={status} />}
      {GrowthMilestoneCategoryOrder.map((category) => (
        <CategoryChecklist
          key={category}
          {...{ category, values, toggle }}
          ageGroup={group.id}
          isComplete={status === 'complete'}
          disabled={state.isBeyondMaxRange}
        />
      ))}
      <TipsAndActivitiesCard selectedGroup={group} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { gap: 20, padding: 20 },
});
