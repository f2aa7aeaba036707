/*
 * Lays out one growth chart with the latest value and a short history below it. What appears
 * depends on two things: whether the chart type has a measurement, and whether `loadingProps` is
 * set, which stands for a load that is still running or has failed. Tapping a history entry can
 * open the doctor's measurement in a sheet, which is rendered last, outside the details area.
 */
import { useNavigation } from '@react-navigation/native';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { BelowTheFold } from '@/components/layout/BelowTheFold';
import { Text } from '@/components/text/StyledText';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';

import { paleBlue } from '../../colors';
import { AddButton } from '../../growth/AddButton';
import { getLatestVital } from '../../growth/chartTypes';
import { useDoctorMeasurementSheet } from '../../growth/GrowthDataBottomSheet';
import { GrowthDataEntryItem } from '../../growth/GrowthDataEntryItem';
import { useOpenMeasurementForm } from '../../growth/useGrowthData';
import { ScreenNames } from '../../routeNames';
import { GrowthLineGraph, Legend } from './GrowthLineGraph';
import { LatestValue } from './LatestValue';
import { NoMeasurements } from './NoMeasurements';
import type { GrowthChartData } from './useGrowthCharts';

/**
 * The page lists the first entries of `history` in their given order, so of seven measurements it
 * shows three. The link to the full history appears even if there are fewer. The rows use `months`
 * as their key, so it must differ between them.
 */
const maxHistoryItems = 3;

type Props = { chartData: GrowthChartData; loadingProps?: ComponentProps<typeof LoadingOrError> };

export function GrowthChartPage({ chartData, loadingProps }: Props) {
  const { baby, chartType, dataset, history, latestVitals, hasBothLists } = chartData;
  const navigation = useNavigation();
  const { measurementSheet, openMeasurement } = useDoctorMeasurementSheet(baby);
  // Shared by the add button in the heading and by `NoMeasurements`. The two never appear
  // together: without measurements, the heading's button needs a failed load, while
  // `NoMeasurements` needs `loadingProps` to be absent.
  const openMeasurementForm = useOpenMeasurementForm(chartType, latestVitals);
  const hasMeasurements = !!getLatestVital(latestVitals, chartType);
  // Measurements alone aren't enough here. Until `hasBothLists` is true, the loading or error note
  // takes the place of the latest value, while the history below already shows the measurements
  // that exist.
  const canShowLatestValue = hasMeasurements && hasBothLists;
  const openHistory = () =>
    navigation.navigate(ScreenNames.profileGrowthHistory, { source: 'growth_screen', chartType, latestVitals });

  return (
    <>
      <View style={styles.chart}>
        <GrowthLineGraph dataset={dataset} chartType={chartType} />
        {hasMeasurements && <Legend baby={baby} chartType={chartType} />}
      </View>
      <View style={styles.detailsArea}>
        {canShowLatestValue && <LatestValue chartData={chartData} loadingProps={loadingProps} />}
        {!canShowLatestValue && loadingProps && (
          <View style={styles.loadingPanel}>
            <LoadingOrError {...loadingProps} />
          </View>
        )}
        <View style={styles.heading}>
          <Text role="heading" xClass="Title3">
            Growth History
          </Text>
          {(hasMeasurements || loadingProps?.hasFailed) && <AddButton onPress={openMeasurementForm} />}
        </View>
        {hasMeasurements && (
          <BelowTheFold>
            {history.slice(0, maxHistoryItems).map((measurement) => (
              <GrowthDataEntryItem
                key={measurement.months}
                measurement={measurement}
                baby={baby}
                chartType={chartType}
                onOpenDoctorMeasurement={openMeasurement}
              />
            ))}
            <Touchable role="link" onPress={openHistory} style={styles.link}>
              <Text xClass={['Button2', 'dodgerblue']}>VIEW ALL GROWTH LOGS</Text>
            </Touchable>
          </BelowTheFold>
        )}
        {!hasMeasurements && !loadingProps && <NoMeasurements chartData={chartData} onAdd={openMeasurementForm} />}
      </View>
      {measurementSheet}
    </>
  );
}

/**
 * `detailsArea` grows so that its pale blue fills the space below a short page. This depends on
 * `GrowthCharts`, where the containers around the page grow too.
 */
const styles = StyleSheet.create({
  chart: { paddingLeft: 8, paddingRight: 12, paddingBottom: 14 },
  detailsArea: { flexGrow: 1, gap: 8, padding: 16, backgroundColor: paleBlue },
  loadingPanel: { borderRadius: 12, backgroundColor: 'white' },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginVertical: 6 },
  link: { height: 44, alignItems: 'center', justifyContent: 'center' },
});
