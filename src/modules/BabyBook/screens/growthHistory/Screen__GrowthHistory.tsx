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
import { chartTypes, getChartType } from '../../growth/chartTypes';
import { useDoctorMeasurementSheet } from '../../growth/GrowthDataBottomSheet';
import { GrowthDataEntryItem } from '../../growth/GrowthDataEntryItem';
import { useGrowthData, useOpenMeasurementForm } from '../../growth/useGrowthData';
import { withBabyFromRoute } from '../../withBabyFromRoute';

export const Screen__GrowthHistory = withBabyFromRoute(function Screen__GrowthHistory({
  route,
}: ScreenProps<'profile/growthhistory'>) {
  const { chartType = 'height', source, latestVitals } = route.params ?? {};
  const navigation = useNavigation<NavigationProp<RouteParams, 'profile/growthhistory'>>();
  const { generateAnalyticsBabyParams, generateAnalyticsGrowthParams } = useBabyBookAnalytics();
  const { baby, token, hasBothLists, history, loadingProps, refresh, isRefreshing } = useGrowthData();
  const openMeasurementForm = useOpenMeasurementForm(chartType, latestVitals);

  const logScreenView = useEffectEvent(() => {
    const commonParams = { ...generateAnalyticsBabyParams(), ...generateAnalyticsGrowthParams() };
    babyBookEventLogger('growth_list', { ...commonParams, source, type: `vt:${chartType}` });
  });
  useEffect(() => logScreenView(), []);

  return (
    <PlainScreen ready disableScroll title="Growth History" topBarType="default">
      <AnimatedInlineTabs
        labels={ChartTabLabels}
        selectedIndex={chartTypes.indexOf(chartType)}
        onChangeTabIndex={(tabIndex) => navigation.setParams({ chartType: getChartType(tabIndex) })}
      />
      <View style={styles.page}>
        {baby && loadingProps && !hasBothLists && (
          <View style={styles.loadingPanel}>
            <LoadingOrError {...loadingProps} />
          </View>
        )}
        {baby && (
          <GrowthHistoryList
            key={token + chartType}
            baby={baby}
            chartType={chartType}
            measurements={history[ChartTypeMapping[chartType]]}
            refresh={refresh}
            isRefreshing={isRefreshing}
          />
        )}
        <AddButton onPress={openMeasurementForm} style={styles.addButton} />
      </View>
      {/* Above the list, this message would move the rows while the user presses one. */}
      {loadingProps && hasBothLists && (
        <View style={styles.errorLine}>
          <LoadErrorLine {...loadingProps} />
        </View>
      )}
    </PlainScreen>
  );
});

type ListProps = {
  baby: Baby;
  chartType: ChartType;
  measurements: GrowthPoint[];
  refresh: () => void;
  isRefreshing: boolean;
};

function GrowthHistoryList({ baby, chartType, measurements, refresh, isRefreshing }: ListProps) {
  const { measurementSheet, openMeasurement } = useDoctorMeasurementSheet(baby);
  return (
    <>
      <FlashList
        data={measurements}
        // `months` is the baby's age with two decimal places, so it differs for each day.
        keyExtractor={({ months }) => String(months)}
        renderItem={({ item: measurement }) => (
          <GrowthDataEntryItem
            measurement={measurement}
            baby={baby}
            chartType={chartType}
            onOpenDoctorMeasurement={openMeasurement}
          />
        )}
        ItemSeparatorComponent={RowSeparator}
        // By default, the list keeps the visible rows in place, which would hide a new measurement at the top.
        maintainVisibleContentPosition={{ disabled: true }}
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
        contentContainerStyle={styles.rows}
      />
      {measurementSheet}
    </>
  );
}

const RowSeparator = () => <View style={styles.separator} />;

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: paleBlue },
  loadingPanel: { margin: 16, marginBottom: 0, borderRadius: 12, backgroundColor: 'white' },
  errorLine: { paddingHorizontal: 16, paddingVertical: 8 },
  rows: { padding: 16, paddingBottom: 88 },
  separator: { height: 8 },
  addButton: { position: 'absolute', right: 20, bottom: 20, height: 48, paddingHorizontal: 20 },
});
