import { useNavigation } from '@react-navigation/native';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useRead } from '@/core/reading/useRead';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { findMergedInto } from '@/modules/queueTokens/records/findMergedInto';
import type { DoctorPatientsListState } from '@/modules/queueTokens/types';

import { BabyBookService } from '../service';
import { type Baby, getBabies } from './babies';
import { sharedForTheDay } from './sharedForTheDay';

type Records = DoctorPatientsListState;

const babiesOf = sharedForTheDay(
  (
    admitted: Record<string, true>,
    merged: Records['merged'],
    data: Records['data'],
    patients: Records['patients'] = {},
  ) => {
    const all = getBabies(patients, admitted);
    const babiesObj: Record<string, Baby | undefined> = {};
    for (const baby of all) babiesObj[baby.id] = babiesObj[baby.token] = baby;
    for (const token of Object.keys(merged)) {
      const heir = babiesObj[findMergedInto({ merged, data, patients }, token) ?? ''];
      if (heir) babiesObj[token] = babiesObj[data[token]?.patient ?? ''] = heir;
    }
    const babies = all.filter((baby) => babiesObj[baby.id] === baby);
    return { babies, babiesObj, hasBabies: babies.length > 0 };
  },
);

/**
 * The account's children that have a baby book. `babiesObj` has each under its id and its token, and under those of a
 * record that the clinic has merged into it: its book goes on there.
 */
export function useBabies() {
  const isOn = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const admitted = useAppSelector((state) => state.BabyBook.whitelistedTokens);
  const merged = useAppSelector((state) => state.DoctorPatientsList.merged);
  const data = useAppSelector((state) => state.DoctorPatientsList.data);
  const patients = useAppSelector((state) => (isOn ? state.DoctorPatientsList.patients : undefined));
  return babiesOf(admitted, merged, data, patients);
}

/** The record in which a baby's book is kept by now: the clinic may merge the one with which a screen was opened. */
export const useCurrentToken = (token: string): string => useBabies().babiesObj[token]?.token ?? token;

const refreshFailed = 'An unexpected error occurred when refreshing the list of profiles.';

/**
 * Asks which children have a baby book: by itself for each key, and at every `refresh`. A failure is told once, however
 * often it is tried again, and not over another screen, where it would seem to be about that.
 */
export function useBabiesRefresh(key?: string) {
  const navigation = useNavigation();
  const isOn = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  // Asked anew for each key.
  const reading = useRead(BabyBookService.getWhitelistedTokens, [key], { enabled: isOn && key !== undefined });
  useOnBecomingTrue(reading.isStale, () => navigation.isFocused() && showError(refreshFailed));
  const { isLoaded, hasFailed } = reading;
  return { isLoaded: isLoaded || !isOn, hasFailed, refresh: () => void (isOn && reading.refresh()) };
}
