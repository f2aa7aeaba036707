import { useMemo } from 'react';

import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getUnverifiedTokens } from '@/modules/accounts/unverifiedRecords';
import type { UnverifiedProfile } from '@/modules/queueTokens/types';

/**
 * Returns the patient records (each is a patient's data at one doctor) that clinics have created for the account's
 * mobile number. The patient can verify these records to add them to the account.
 *
 * - `profiles` also contains records that the patient has just verified, until the records are fetched again.
 * - `unverifiedCount` is the number of records that the patient still has to verify.
 *
 * With `forceRefresh`, fetches the records when the component mounts.
 */
export function useUnverifiedTokens({ forceRefresh = false } = {}) {
  const recordsByToken = useAppSelector((state) => state.DoctorPatientsList.unverifiedTokens);
  const accountRecordsByToken = useAppSelector((state) => state.Account.details.validTokenObjectsByToken);
  useQuery(getUnverifiedTokens, [], { enabled: forceRefresh });

  return useMemo(() => {
    // The patient can also add a record with a code. Then the record is in the account, but `verified` isn't set.
    const wasAddedWithCode = ({ verified, tokenDetails }: UnverifiedProfile) =>
      !verified && tokenDetails.token in accountRecordsByToken;
    const listedRecords = Object.values(recordsByToken)
      .filter((patientRecord) => !wasAddedWithCode(patientRecord))
      .sort((a, b) => getFirstName(a).localeCompare(getFirstName(b)));
    const unverifiedCount = listedRecords.filter(({ verified }) => !verified).length;
    return { profiles: listedRecords, unverifiedCount, hasUnverifiedTokens: unverifiedCount > 0 };
  }, [recordsByToken, accountRecordsByToken]);
}

const getFirstName = ({ tokenDetails }: UnverifiedProfile): string => tokenDetails.patient?.firstname ?? '';
