import { useCallback, useMemo, useState } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { tellError } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';

import { BabyBookService } from '../service';
import { type Baby, getBabies } from './babies';
import { sharedForTheDay } from './sharedForTheDay';

const refreshFailed = 'An unexpected error occurred when refreshing the list of profiles.';

const babiesOf = sharedForTheDay(getBabies);

/** The account's children that have a baby book. `babiesObj` has each under its id and under its token. */
export function useBabies() {
  const isOn = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const patients = useAppSelector((state) => (isOn ? state.DoctorPatientsList.patients : undefined));
  const admitted = useAppSelector((state) => state.BabyBook.whitelistedTokens);
  const [refreshing, setRefreshing] = useState(false);

  const found = useMemo(() => {
    const babies = babiesOf(patients, admitted);
    const babiesObj: Record<string, Baby | undefined> = Object.fromEntries(
      babies.flatMap((baby) => [baby.id, baby.token].map((key) => [key, baby])),
    );
    return { babies, babiesObj, hasBabies: babies.length > 0 };
  }, [patients, admitted]);

  /** Tells whether the list has come. */
  const refresh = useCallback(async (): Promise<boolean> => {
    if (!isOn) return false;
    setRefreshing(true);
    const hasCome = await BabyBookService.getWhitelistedTokens().then(Boolean, () => false);
    setRefreshing(false);
    if (!hasCome) tellError(refreshFailed);
    return hasCome;
  }, [isOn]);

  return { ...found, refreshing, refresh };
}
