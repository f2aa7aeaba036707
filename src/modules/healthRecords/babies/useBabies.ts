import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useEachTime } from '@/core/hooks/useEachTime';
import { useRead } from '@/core/reading/useRead';
import { tellError } from '@/core/snackbar/tell';
import { useAppSelector } from '@/core/store/useAppSelector';

import { BabyBookService } from '../service';
import { type Baby, getBabies } from './babies';
import { sharedForTheDay } from './sharedForTheDay';

const babiesOf = sharedForTheDay(getBabies);

/** The account's children that have a baby book. `babiesObj` has each under its id and under its token. */
export function useBabies() {
  const isOn = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const patients = useAppSelector((state) => (isOn ? state.DoctorPatientsList.patients : undefined));
  const admitted = useAppSelector((state) => state.BabyBook.whitelistedTokens);

  return useMemo(() => {
    const babies = babiesOf(patients, admitted);
    const babiesObj: Record<string, Baby | undefined> = Object.fromEntries(
      babies.flatMap((baby) => [baby.id, baby.token].map((key) => [key, baby])),
    );
    return { babies, babiesObj, hasBabies: babies.length > 0 };
  }, [patients, admitted]);
}

const refreshFailed = 'An unexpected error occurred when refreshing the list of profiles.';

/**
 * Asks which children have a baby book: by itself for each key, and at every `refresh`. A failure is told once, however
 * often it is tried again, and not over another screen, where it would seem to be about that.
 */
export function useFreshBabies(key?: string) {
  const navigation = useNavigation();
  const isOn = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  // Asked anew for each key.
  const reading = useRead(BabyBookService.getWhitelistedTokens, [key], { isWanted: isOn && key !== undefined });
  useEachTime(reading.isOld, () => navigation.isFocused() && tellError(refreshFailed));
  const { isKnown, hasFailed } = reading;
  return { isKnown: isKnown || !isOn, hasFailed, refresh: () => void (isOn && reading.refresh()) };
}
