/*
 * Turns the selected baby's measurements into what a growth view shows, and prepares the press
 * handler that opens the form for a new one. The first hook feeds both lists and the birthdate to
 * `generateGrowthDatasetsNoReference` and tells the caller what to show while data is missing or
 * old. The second navigates first and logs afterwards, describing the newest measurement already
 * known.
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
import { dayDistance, newestOf } from './chartTypes';

/** The selected baby's measurements, and the history that they make. */
export function useGrowth() {
  const { baby, token, doctors, parents, isFresh, isBusy, hasFailed, isStale, refresh: onRetry } = useMeasurements();
  const birthdate = baby?.birthdate;
  // Rebuilt only when a list or the birthdate changes, so a change of `isBusy` alone keeps the
  // same `history` object.
  const history = useMemo(
    () => generateGrowthDatasetsNoReference(doctors, parents, birthdate),
    [doctors, parents, birthdate],
  );
  /** Set while what is stored is old, or lacks one of the two lists. */
  const isWhole = !!doctors && !!parents;
  const contentName = isWhole ? 'The latest measurements' : 'The measurements';
  // Undefined only when both lists are there and not stale. With both lists but stale data, the
  // name is "The latest measurements".
  const notLoaded = isStale || !isWhole ? { contentName, hasFailed, onRetry } : undefined;
  const [refresh, refreshing] = useAsyncAction(onRetry);
  return { baby, token, doctors, parents, isWhole, isFresh, isBusy, history, notLoaded, refresh, refreshing };
}

export function useAddMeasurement(chartType: ChartType, latestVitals?: LatestVitals) {
  const navigation = useNavigation();
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  return () => {
    // The newest value known before the form opens, not the one about to be entered. Without one,
    // the event gets a null date.
    const date = newestOf(latestVitals, chartType)?.date;
    navigation.navigate(ScreenNames.profileGrowthDataInput, { chartType });
    const newest = { date: date ?? null, status: dayDistance(date), name: chartType };
    babyBookEventLogger('growth_add', { ...generateAnalyticsBabyParams(), ...newest });
  };
}
