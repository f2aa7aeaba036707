import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';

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

export const loadParentEntries = (token: string) => void BabyBookService.getPatientGrowthData(token).catch(() => {});

/** Ends with the doctor's list. After a failure the screens show what is stored. */
export async function loadGrowth(token: string): Promise<void> {
  loadParentEntries(token);
  await BabyBookService.getGrowthMeasurementsData(token).catch(() => {});
}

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
  const [refresh, refreshing] = useOnePress(() => loadGrowth(token));
  return { baby, token, doctors, parents, history, refresh, refreshing };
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
