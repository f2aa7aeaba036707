import { useNavigation } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import { generateGrowthDatasetsNoReference } from '@/modules/healthRecords/growth/datasets';
import type { ChartType, LatestVitals } from '@/modules/healthRecords/growth/types';
import { BabyBookService } from '@/modules/healthRecords/service';

import { ScreenNames } from '../routeNames';
import { dayDistance, newestOf } from './chartTypes';

/** The selected baby's stored measurements, and the history that they make. */
export function useGrowth() {
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const doctors = useAppSelector((state) => state.BabyBook.growthData[token]);
  const parents = useAppSelector((state) => state.BabyBook.patientGrowthData[token]);
  const birthdate = baby?.birthdate;
  const history = useMemo(
    () => generateGrowthDatasetsNoReference(doctors, parents, birthdate),
    [doctors, parents, birthdate],
  );

  const [failedFor, setFailedFor] = useState<string>();
  /** Ends with the doctor's list. After a failure the screens show what is stored. */
  const load = useCallback(
    async (withDoctors = true) => {
      const fail = () => setFailedFor(token);
      setFailedFor(undefined);
      BabyBookService.getPatientGrowthData(token).catch(fail);
      if (withDoctors) await BabyBookService.getGrowthMeasurementsData(token).catch(fail);
    },
    [token],
  );
  const [refresh, refreshing] = useOnePress(() => load());

  /** Set for as long as one of the two lists has never come. */
  const notLoaded =
    doctors && parents
      ? undefined
      : { what: 'The measurements', hasFailed: failedFor === token, onRetry: () => load() };
  return { baby, token, doctors, parents, history, notLoaded, load, refresh, refreshing };
}

export function useAddMeasurement(chartType: ChartType, latestVitals?: LatestVitals) {
  const navigation = useNavigation();
  const { generateAnalyticsBabyParams } = useBabyBookAnalytics();
  return () => {
    const date = newestOf(latestVitals, chartType)?.date;
    navigation.navigate(ScreenNames.profileGrowthDataInput, { chartType });
    const newest = { date: date ?? null, status: dayDistance(date), name: chartType };
    babyBookEventLogger('growth_add', { ...generateAnalyticsBabyParams(), ...newest });
  };
}
