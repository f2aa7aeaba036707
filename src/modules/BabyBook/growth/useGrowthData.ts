/*
 * Gathers the data for a growth view and the action that adds a measurement to it. Measurements
 * come from `useMeasurements`, are combined into one history, and are returned along with loading
 * props that exist only while a list is missing or the data is stale. The second hook makes a
 * press handler that opens the input screen for one chart type and logs the press.
 */
import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { generateGrowthDatasetsNoReference } from '@/modules/healthRecords/growth/datasets';
import type { ChartType, LatestVitals } from '@/modules/healthRecords/growth/types';
import { useMeasurements } from '@/modules/healthRecords/growth/useMeasurements';

import { ScreenNames } from '../routeNames';
import { formatDaysFromNow, getLatestVital } from './chartTypes';

/**
 * Returns the selected baby's measurements by the doctor and by the parents, and a history that combines both lists.
 */
export function useGrowthData() {
  const measurements = useMeasurements();
  const { baby, token, isFresh, isBusy, hasFailed, isStale } = measurements;
  // Renamed so that `refresh` is free for the wrapped function below. The loading props get the
  // unwrapped one.
  const { doctorMeasurements, parentMeasurements, refresh: fetchMeasurements } = measurements;
  const birthdate = baby?.birthdate;
  // The three dependencies are the only inputs, so renders caused by the busy or failed flags
  // reuse the previous history.
  const history = useMemo(
    () => generateGrowthDatasetsNoReference(doctorMeasurements, parentMeasurements, birthdate),
    [doctorMeasurements, parentMeasurements, birthdate],
  );

  const hasBothLists = !!doctorMeasurements && !!parentMeasurements;
  // Both conditions are needed: two stale lists still give `loadingProps`, and so does one missing
  // list that isn't stale.
  const isUpToDate = hasBothLists && !isStale;
  const contentName = hasBothLists ? 'The latest measurements' : 'The measurements';
  const [refresh, isRefreshing] = useAsyncAction(fetchMeasurements);

  return {
    baby,
    token,
    doctorMeasurements,
    parentMeasurements,
    /** Whether the measurements of the doctor and those of the parents have been loaded. */
    hasBothLists,
    isFresh,
    isBusy,
    history,
    /** The props of `LoadingOrError`. Missing if the measurements are up to date. */
    loadingProps: isUpToDate ? undefined : { contentName, hasFailed, onRetry: fetchMeasurements },
    refresh,
    isRefreshing,
  };
}

export function useOpenMeasurementForm(chartType: ChartType, latestVitals?: LatestVitals) {
  const navigation = useNavigation();
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  return () => {
    // Both the latest vitals and the entry for this chart type may be missing. The date is then
    // undefined, which the event sends as null.
    const latestDate = getLatestVital(latestVitals, chartType)?.date;
    navigation.navigate(ScreenNames.profileGrowthDataInput, { chartType });
    babyBookEventLogger('growth_add', {
      ...generateAnalyticsBabyParams(),
      date: latestDate ?? null,
      status: formatDaysFromNow(latestDate),
      name: chartType,
    });
  };
}
