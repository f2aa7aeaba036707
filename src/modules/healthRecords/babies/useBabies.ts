import { useNavigation } from '@react-navigation/native';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { useQuery } from '@/core/reading/useQuery';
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
    const babiesByIdOrToken: Record<string, Baby | undefined> = {};
    for (const baby of allBabies) {
      babiesByIdOrToken[baby.token] = baby;
      babiesByIdOrToken[baby.id] = baby;
    }
    // A clinic can merge two patient records of the same child. So the id and the token of the merged record must also
    // lead to the baby of the remaining record.
    for (const mergedToken of Object.keys(mergedRecords)) {
      const recordState = { merged: mergedRecords, data: patientRecords, patients };
      const remainingToken = findMergedInto(recordState, mergedToken);
      const remainingBaby = babiesByIdOrToken[remainingToken ?? ''];
      if (!remainingBaby) continue;
      const mergedPatientID = patientRecords[mergedToken]?.patient ?? '';
      babiesByIdOrToken[mergedPatientID] = remainingBaby;
      babiesByIdOrToken[mergedToken] = remainingBaby;
    }
    // `allBabies` also contains the patients of merged records, so leave them out.
    const babies = allBabies.filter((baby) => {
      const remainingBaby = babiesByIdOrToken[baby.id];
      return baby === remainingBaby;
    });
    return { babies, babiesObj: babiesByIdOrToken, hasBabies: babies.length > 0 };
  },
);

/**
 * Returns the children that have a baby book. The keys of `babiesObj` are the ids of the patients and the tokens of
 * their patient records, including merged records.
 */
export function useBabies() {
  const isBabyBookEnabled = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const whitelistedTokens = useAppSelector((state) => state.BabyBook.whitelistedTokens);
  const mergedRecords = useAppSelector((state) => state.DoctorPatientsList.merged);
  const patientRecords = useAppSelector((state) => state.DoctorPatientsList.data);
  // If the baby book is disabled, leave out the patients, so that `createBabyLists` returns no babies.
  const patients = useAppSelector((state) => (isBabyBookEnabled ? state.DoctorPatientsList.patients : undefined));
  return createBabyLists(whitelistedTokens, mergedRecords, patientRecords, patients);
}

/** If a clinic has merged the patient record into another record, returns the token of the remaining record. */
export const useTokenAfterRecordMerge = (recordToken: string): string =>
  useBabies().babiesObj[recordToken]?.token ?? recordToken;

const refreshError = 'An unexpected error occurred when refreshing the list of profiles.';

/** Without `refreshKey`, fetches the list of babies only when `refresh` is called. */
export function useBabiesRefresh(refreshKey?: string) {
  const navigation = useNavigation();
  const isBabyBookEnabled = useFeatureFlagSelector((flags) => flags.app_vxbabybook);
  const tokensQuery = useQuery(BabyBookService.getWhitelistedTokens, [refreshKey], {
    enabled: isBabyBookEnabled && refreshKey !== undefined,
  });
  useOnBecomingTrue(tokensQuery.isStale, () => {
    // Only show the error on this screen, because users of another screen wouldn't know what has failed.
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
