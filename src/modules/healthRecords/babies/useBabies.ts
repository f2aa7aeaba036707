import { useCallback, useMemo } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { tellError } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';

import { BabyBookService } from '../service';
import { type Baby, getBabies } from './babies';
import { sharedForTheDay } from './sharedForTheDay';

export const tellRefreshFailed = () =>
  void tellError('An unexpected error occurred when refreshing the list of profiles.');

const babiesOf = sharedForTheDay(getBabies);

/** The account's children that have a baby book. `babiesObj` has each under its id and under its token. */
export function useBabies() {
  const isOn = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const patients = useAppSelector((state) => (isOn ? state.DoctorPatientsList.patients : undefined));
  const admitted = useAppSelector((state) => state.BabyBook.whitelistedTokens);

  const found = useMemo(() => {
    const babies = babiesOf(patients, admitted);
    const babiesObj: Record<string, Baby | undefined> = Object.fromEntries(
      babies.flatMap((baby) => [baby.id, baby.token].map((key) => [key, baby])),
    );
    return { babies, babiesObj, hasBabies: babies.length > 0 };
  }, [patients, admitted]);

  const refresh = useCallback(async () => {
    if (isOn) await BabyBookService.getWhitelistedTokens().catch(tellRefreshFailed);
  }, [isOn]);

  return { ...found, refresh };
}
