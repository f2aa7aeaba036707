import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useMemo, useState } from 'react';

import { afterInteractions } from '@/core/hooks/afterInteractions';
import { useNewest } from '@/core/hooks/useNewest';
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
  /** False also while the doctor's list is not known. */
  doctorHasNone: boolean;
};

export function useGrowthCharts(chartType: ChartType, source?: string) {
  const { baby, token, doctors, parents, history, notLoaded, load, refresh, refreshing } = useGrowth();
  const { generateAnalyticsBabyParams, generateAnalyticsGrowthParams } = useBabyBookAnalytics();
  const { birthdate, gender } = baby ?? {};
  const ask = useNewest();
  const [loading, setLoading] = useState(true);
  const latestVitals = useMemo(() => generateLatestVitalsSet(doctors, parents), [doctors, parents]);
  const datasets = useMemo(
    () => generateGrowthDatasets(doctors, parents, birthdate, gender),
    [doctors, parents, birthdate, gender],
  );
  const newest = newestOf(latestVitals, chartType);

  useFocusEffect(
    useCallback(() => {
      if (!token) return;
      const isNewest = ask();
      setLoading(true);
      return afterInteractions(() => void load().then(() => isNewest() && setLoading(false)));
    }, [token, ask, load]),
  );

  const log = (event: string, more: object) =>
    babyBookEventLogger(event, { ...generateAnalyticsBabyParams(), ...generateAnalyticsGrowthParams(), ...more });
  const logView = useEffectEvent(() =>
    log('growth_screen', { source, date: newest?.date ?? null, type: dayDistance(newest?.date) }),
  );

  useBabyReport();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each measure counts as a view
  useEffect(() => {
    if (!loading) logView();
  }, [loading, chartType]);

  const doctorHasNone = doctors?.length === 0;
  const list = ChartTypeMapping[chartType];
  const measure: Measure | undefined = baby && {
    baby,
    chartType,
    dataset: datasets[list],
    history: history[list],
    latestVitals,
    doctorHasNone,
  };

  return {
    measure,
    notLoaded,
    hasOnlyHomeValues: !!newest && doctorHasNone,
    refresh,
    refreshing,
    logShare: () => log('growth_share', { type: `vt:${chartType}` }),
  };
}
