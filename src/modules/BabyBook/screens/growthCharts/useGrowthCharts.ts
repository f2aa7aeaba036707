import { useEffect, useEffectEvent, useMemo, useRef } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useStoreBabyForAnalytics } from '@/modules/healthRecords/analytics/useBabyReport';
import type { Baby } from '@/modules/healthRecords/babies/babies';
import { ChartTypeMapping } from '@/modules/healthRecords/growth/constants';
import { generateGrowthDatasets, generateLatestVitalsSet } from '@/modules/healthRecords/growth/datasets';
import type { ChartType, GrowthPoint, LatestVitals } from '@/modules/healthRecords/growth/types';

import { formatDaysFromNow, getLatestVital } from '../../growth/chartTypes';
import { useGrowthData } from '../../growth/useGrowthData';

export type GrowthChartData = {
  baby: Baby;
  chartType: ChartType;
  /** The points of the chart: the baby's measurements and the reference lines. */
  dataset: GrowthPoint[];
  /** All measurements, starting with the latest. */
  history: GrowthPoint[];
  latestVitals: LatestVitals;
  /**
   * Whether the doctor's and the parents' measurements have been loaded. If false, `latestVitals` may be incomplete.
   */
  hasBothLists: boolean;
  /** Whether the measurements are up to date. If not, the screen doesn't say whether the baby's growth is normal. */
  isFresh: boolean;
  /** Also false until the doctor's measurements have been loaded. */
  hasNoDoctorMeasurements: boolean;
};

export function useGrowthCharts(chartType: ChartType, source?: string) {
  const growthData = useGrowthData();
  const { baby, doctorMeasurements, parentMeasurements, isFresh, isBusy } = growthData;
  const { generateAnalyticsBabyParams, generateAnalyticsGrowthParams } = useBabyBookAnalytics();
  const { birthdate, gender } = baby ?? {};
  const latestVitals = useMemo(
    () => generateLatestVitalsSet(doctorMeasurements, parentMeasurements),
    [doctorMeasurements, parentMeasurements],
  );
  const datasets = useMemo(
    () => generateGrowthDatasets(doctorMeasurements, parentMeasurements, birthdate, gender),
    [doctorMeasurements, parentMeasurements, birthdate, gender],
  );
  const latestVital = getLatestVital(latestVitals, chartType);

  const logChartEvent = (eventName: string, params: object) =>
    babyBookEventLogger(eventName, {
      ...generateAnalyticsBabyParams(),
      ...generateAnalyticsGrowthParams(),
      ...params,
    });
  const logScreenView = useEffectEvent(() => {
    const latestDate = latestVital?.date;
    logChartEvent('growth_screen', { source, date: latestDate ?? null, type: formatDaysFromNow(latestDate) });
  });

  // Store the baby's data for the analytics events before the effect below logs the screen view.
  useStoreBabyForAnalytics();

  // Logs one event each time a chart is shown, after its measurements have been loaded.
  const isFocused = useIsFocused();
  const shownChart = isFocused && baby ? `${baby.token}/${chartType}` : undefined;
  const loggedChartRef = useRef<string>(undefined);
  useEffect(() => {
    if (!shownChart) {
      loggedChartRef.current = undefined;
      return;
    }
    if (isBusy || shownChart === loggedChartRef.current) return;
    logScreenView();
    loggedChartRef.current = shownChart;
  }, [shownChart, isBusy]);

  const hasEmptyDoctorList = doctorMeasurements?.length === 0;
  const datasetName = ChartTypeMapping[chartType];
  const chartData: GrowthChartData | undefined = baby && {
    baby,
    chartType,
    dataset: datasets[datasetName],
    history: growthData.history[datasetName],
    latestVitals,
    hasBothLists: growthData.hasBothLists,
    isFresh,
    hasNoDoctorMeasurements: isFresh && hasEmptyDoctorList,
  };

  return {
    /** Missing if no baby is selected. */
    chartData,
    loadingProps: growthData.loadingProps,
    hasOnlyParentMeasurements: !!latestVital && hasEmptyDoctorList,
    refresh: growthData.refresh,
    isRefreshing: growthData.isRefreshing,
    logShare: () => logChartEvent('growth_share', { type: `vt:${chartType}` }),
  };
}
