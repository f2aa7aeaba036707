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
import { memoizeForToday } from './memoizeForToday';

const createBabyLists = memoizeForToday(
  (
    whitelistedTokens: Record<string, true>,
    mergedRecords: DoctorPatientsListState['merged'],
    patientRecords: DoctorPatientsListState['data'],
    patients: DoctorPatientsListState['patients'] = {},
  ) => {
    const allBabies = getBabies(patients, whitelistedTokens);
    const babiesObj: Record<string, Baby | undefined> = {};
    for (const baby of allBabies) {
      babiesObj[baby.token] = baby;
      babiesObj[baby.id] = baby;
    }
    // If the clinic has merged a patient record into another one, its ids lead to the baby of the remaining record.
    for (const mergedToken of Object.keys(mergedRecords)) {
      const recordState = { merged: mergedRecords, data: patientRecords, patients };
      const remainingToken = findMergedInto(recordState, mergedToken);
      const remainingBaby = babiesObj[remainingToken ?? ''];
      if (!remainingBaby) continue;
      babiesObj[patientRecords[mergedToken]?.patient ?? ''] = remainingBaby;
      babiesObj[mergedToken] = remainingBaby;
    }
    // Leaves out the babies of merged records, which are the same children as the remaining babies.
    const babies = allBabies.filter((baby) => babiesObj[baby.id] === baby);
    return { babies, babiesObj, hasBabies: babies.length > 0 };
  },
);

/**
 * Returns the account's children that have a baby book. `babiesObj` contains each of them by the id of the patient and
 * by the token of the patient record. If the clinic has merged two records of a child, the ids of both lead to the
 * child.
 */
export function useBabies() {
  const isBabyBookEnabled = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const whitelistedTokens = useAppSelector((state) => state.BabyBook.whitelistedTokens);
  const mergedRecords = useAppSelector((state) => state.DoctorPatientsList.merged);
  const patientRecords = useAppSelector((state) => state.DoctorPatientsList.data);
  const patients = useAppSelector((state) => (isBabyBookEnabled ? state.DoctorPatientsList.patients : undefined));
  return createBabyLists(whitelistedTokens, mergedRecords, patientRecords, patients);
}

/**
 * Returns the token of the patient record that contains the baby book now. A clinic can merge a record into another one
 * while a screen is open.
 */
export const useCurrentToken = (token: string): string => useBabies().babiesObj[token]?.token ?? token;

const refreshError = 'An unexpected error occurred when refreshing the list of profiles.';

/**
 * Fetches which children have a baby book, and fetches it again when the key changes. Without a key, only `refresh`
 * fetches it.
 */
export function useBabiesRefresh(key?: string) {
  const navigation = useNavigation();
  const isBabyBookEnabled = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const tokensQuery = useRead(BabyBookService.getWhitelistedTokens, [key], {
    enabled: isBabyBookEnabled && key !== undefined,
  });
  // Shows the error only once, even if the retries fail too. If another screen is focused, the error is not shown,
  // because the patient would think that it is about that screen.
  useOnBecomingTrue(tokensQuery.isStale, () => {
    if (navigation.isFocused()) showError(refreshError);
  });
  return {
    isLoaded: tokensQuery.isLoaded || !isBabyBookEnabled,
    hasFailed: tokensQuery.hasFailed,
    refresh() {
      if (isBabyBookEnabled) void tokensQuery.refresh();
    },
  };
}
