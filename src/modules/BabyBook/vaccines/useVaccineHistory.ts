import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { retryWithTimeout } from '@/core/reading/retry';
import { showError } from '@/core/snackbar/showMessage';
import { useBabyBookAnalytics } from '@/modules/healthRecords/analytics/AnalyticsTEMPProvider';
import { babyBookEventLogger } from '@/modules/healthRecords/analytics/loggers';
import { getBirthday } from '@/modules/healthRecords/babies/age';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import { BabyBookService } from '@/modules/healthRecords/service';
import {
  filterByKey,
  filterByLabel,
  generateGroupedDataByDate,
  generateGroupedDataByType,
  generateShareText,
  getVaccineSum,
} from '@/modules/healthRecords/vaccines/groupings';
import { useImmunizations } from '@/modules/healthRecords/vaccines/useImmunizations';
import { shareMessage } from '@/platform/sharing/share';

import type { SortMode } from './constants';
import { useParentDoses } from './dose/useParentDoses';

const shareFailed = 'An unexpected error occurred when attempting to share your vaccine history';

const ways = {
  date: { group: generateGroupedDataByDate, filter: filterByLabel },
  type: { group: generateGroupedDataByType, filter: filterByKey },
};

export function useVaccineHistory(source?: string) {
  const { generateAnalyticsBabyParams, generateAnalyticsVaccineParams } = useBabyBookAnalytics();
  const { selectedBaby: baby, selectedBabyToken: token } = useSelectedBaby();
  const lists = useImmunizations(token);
  const { reference, immunizationData, isLoaded, isFresh, isBusy, refresh } = lists;
  const { marks } = useParentDoses(token);
  const [mode, setMode] = useState<SortMode>('date');
  const [searched, search] = useState('');

  // Before the baby's own lists are there, the schedule alone would call every dose overdue.
  const all = useMemo(
    () => ways[mode].group(isLoaded ? reference : [], immunizationData, marks, baby),
    [mode, isLoaded, reference, immunizationData, marks, baby],
  );
  const { groupedData, groupCounts } = useMemo(() => ways[mode].filter(searched, all), [mode, searched, all]);
  const numVax = `numVax:${getVaccineSum(all)}`;

  const log = (event: string, own?: Record<string, string | undefined>) =>
    babyBookEventLogger(event, { ...generateAnalyticsBabyParams(), ...generateAnalyticsVaccineParams(), ...own });
  const logFetched = useEffectEvent(() => log('vaccine_screen', { source, type: numVax }));
  useEffect(() => {
    if (!isBusy) logFetched();
  }, [isBusy]);

  const [share] = useAsyncAction(async () => {
    try {
      const read = () =>
        Promise.all([
          BabyBookService.getPatientImmunizations(token),
          isFresh ? immunizationData : BabyBookService.getImmunizations(token),
          isFresh ? reference : BabyBookService.getImmunizationsReference(),
        ]);
      const [parents, doctors, schedule] = await retryWithTimeout(read, 5000);
      const text = generateShareText(schedule, doctors, parents, baby);
      const whose = `${baby?.displayname}, born ${getBirthday(baby?.birthdate)}`;
      await shareMessage(text ? `Vaccine History\n${whose}\n\n${text}` : 'No Vaccine History Yet');
    } catch (failure) {
      // A browser takes the closing of its share sheet for a failure.
      const isCancelled = (failure as Error | undefined)?.name === 'AbortError';
      if (!isCancelled) showError(shareFailed);
    }
    log('vaccine_export', { name: numVax });
  });

  function applySort(chosen: SortMode) {
    void refresh();
    setMode(chosen);
    log(`vaccine_sort_${chosen}`);
  }

  const logSorting = () => log('vaccine_sort', { name: numVax });
  return { ...lists, token, mode, groups: [...groupedData], groupCounts, search, share, applySort, logSorting };
}
