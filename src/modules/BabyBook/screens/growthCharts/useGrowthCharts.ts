import { useEffect, useEffectEvent, useMemo, useRef } from 'react';

import { useIsFocused } from '@/core/hooks/useIsFocused';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useBabyReport } from '@/modules/healthRecords/analytics/useBabyReport';
import type { Baby } from '@/modules/healthRecords/babies/babies';
import { ChartTypeMapping } from '@/modules/healthRecords/growth/constants';
import { generateGrowthDatasets, generateLatestVitalsSet } from '@/modules/healthRecords/growth/datasets';
import type { ChartType, GrowthPoint, LatestVitals } from '@/modules/healthRecords/growth/types';

import { dayDistance, newestOf } from '../../growth/chartTypes';
import { useGrowth } from '../../growth/useGrowth';

/** All that is shown of one baby's height or weight. */
export type Measure = {
  baby: Baby;
  chartType: ChartType;
  /** With the reference lines. */
  dataset: GrowthPoint[];
  history: GrowthPoint[];
  latestVitals: LatestVitals;
  /** One list alone doesn't tell which value is the latest. */
  isWhole: boolean;
  /** Only then they tell how the baby is now. */
  isFresh: boolean;
  /** False also while the doctor's list is not known. */
  doctorHasNone: boolean;
};

export function useGrowthCharts(chartType: ChartType, source?: string) {
  const { baby, doctors, parents, isWhole, isFresh, isBusy, history, notLoaded, refresh, refreshing } = useGrowth();
  const { generateAnalyticsBabyParams, generateAnalyticsGrowthParams } = useBabyBookAnalytics();
  const { birthdate, gender } = baby ?? {};
  const latestVitals = useMemo(() => generateLatestVitalsSet(doctors, parents), [doctors, parents]);
  const datasets = useMemo(
    () => generateGrowthDatasets(doctors, parents, birthdate, gender),
    [doctors, parents, birthdate, gender],
  );
  const newest = newestOf(latestVitals, chartType);

  const log = (event: string, more: object) =>
    babyBookEventLogger(event, { ...generateAnalyticsBabyParams(), ...generateAnalyticsGrowthParams(), ...more });
  const logView = useEffectEvent(() =>
    log('growth_screen', { source, date: newest?.date ?? null, type: dayDistance(newest?.date) }),
  );

  useBabyReport();
  const view = useIsFocused() && baby ? `${baby.token}/${chartType}` : undefined;
  const lastView = useRef<string>(undefined);
  useEffect(() => {
    if (view && isBusy) return;
    if (view && view !== lastView.current) logView();
    lastView.current = view;
  }, [view, isBusy]);

  const doctorHasNone = isFresh && doctors?.length === 0;
  const list = ChartTypeMapping[chartType];
  const measure: Measure | undefined = baby && {
    baby,
    chartType,
    dataset: datasets[list],
    history: history[list],
    latestVitals,
    isWhole,
    isFresh,
    doctorHasNone,
  };

  return {
    measure,
    notLoaded,
    hasOnlyHomeValues: !!newest && doctors?.length === 0,
    refresh,
    refreshing,
    logShare: () => log('growth_share', { type: `vt:${chartType}` }),
  };
}
