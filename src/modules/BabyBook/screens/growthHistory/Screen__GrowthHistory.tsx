import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { FlashList } from '@/components/layout/FlashList';
import { LoadErrorLine, LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import type { Baby } from '@/modules/healthRecords/babies/babies';
import { ChartTabLabels, ChartTypeMapping } from '@/modules/healthRecords/growth/constants';
import type { ChartType, GrowthPoint } from '@/modules/healthRecords/growth/types';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { paleBlue } from '../../colors';
import { AnimatedInlineTabs } from '../../components/AnimatedInlineTabs';
import { AddButton } from '../../growth/AddButton';
import { chartTypeAt, chartTypes } from '../../growth/chartTypes';
import { useRecordSheet } from '../../growth/GrowthDataBottomSheet';
import { GrowthDataEntryItem } from '../../growth/GrowthDataEntryItem';
import { useAddMeasurement, useGrowth } from '../../growth/useGrowth';
import { ofNamedBaby } from '../../ofNamedBaby';

export const Screen__GrowthHistory = ofNamedBaby(function Screen__GrowthHistory({
  route,
}: ScreenProps<'profile/growthhistory'>) {
  const { chartType = 'height', source, latestVitals } = route.params ?? {};
  const navigation = useNavigation<NavigationProp<RouteParams, 'profile/growthhistory'>>();
  const { generateAnalyticsBabyParams, generateAnalyticsGrowthParams } = useBabyBookAnalytics();
  const { baby, token, isWhole, history, notLoaded, refresh, refreshing } = useGrowth();
  const add = useAddMeasurement(chartType, latestVitals);

  const logOpening = useEffectEvent(() => {
    const known = { ...generateAnalyticsBabyParams(), ...generateAnalyticsGrowthParams() };
    babyBookEventLogger('growth_list', { ...known, source, type: `vt:${chartType}` });
  });
  useEffect(() => logOpening(), []);

  return (
    <PlainScreen ready disableScroll title="Growth History" topBarType="default">
      <AnimatedInlineTabs
        labels={ChartTabLabels}
        selectedIndex={chartTypes.indexOf(chartType)}
        onChangeTabIndex={(tab) => navigation.setParams({ chartType: chartTypeAt(tab) })}
      />
      <View style={styles.page}>
        {baby && notLoaded && !isWhole && (
          <View style={styles.note}>
            <LoadingOrError {...notLoaded} />
          </View>
        )}
        {baby && (
          <GrowthHistoryList
            key={token + chartType}
            dataset={history[ChartTypeMapping[chartType]]}
            {...{ baby, chartType, refresh, refreshing }}
          />
        )}
        <AddButton onPress={add} style={styles.add} />
      </View>
      {/* Above the rows it would push them away under the thumb. */}
      {notLoaded && isWhole && (
        <View style={styles.line}>
          <LoadErrorLine {...notLoaded} />
        </View>
      )}
    </PlainScreen>
  );
});

type ListProps = { baby: Baby; chartType: ChartType; dataset: GrowthPoint[]; refresh: () => void; refreshing: boolean };

function GrowthHistoryList({ baby, chartType, dataset, refresh, refreshing }: ListProps) {
  const { recordSheet, openRecord } = useRecordSheet(baby);
  return (
    <>
      <FlashList
        data={dataset}
        keyExtractor={({ months }) => String(months)}
        renderItem={({ item }) => <GrowthDataEntryItem {...{ item, baby, chartType }} onOpenRecord={openRecord} />}
        ItemSeparatorComponent={Gap}
        // A new entry at the top is to be seen.
        maintainVisibleContentPosition={{ disabled: true }}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
        contentContainerStyle={styles.rows}
      />
      {recordSheet}
    </>
  );
}

const Gap = () => <View style={styles.gap} />;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: paleBlue },
  note: { margin: 16, marginBottom: 0, borderRadius: 12, backgroundColor: 'white' },
  line: { paddingHorizontal: 16, paddingVertical: 8 },
  rows: { padding: 16, paddingBottom: 88 },
  gap: { height: 8 },
  add: { position: 'absolute', right: 20, bottom: 20, height: 48, paddingHorizontal: 20 },
});
