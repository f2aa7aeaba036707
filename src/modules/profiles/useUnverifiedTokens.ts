import { useMemo } from 'react';

import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getUnverifiedTokens } from '@/modules/accounts/unverifiedRecords';
import type { UnverifiedProfile } from '@/modules/queueTokens/types';

/**
 * Returns the patient records (each is a patient's data at one doctor) that clinics have created for the account's
 * mobile number, sorted by the patients' first names. The patient has to verify each record to add it to the account.
 * After that, the record stays in `profiles` until the records are fetched again, but `unverifiedCount` leaves it out.
 * With `forceRefresh`, fetches the records when the component mounts.
 */
export function useUnverifiedTokens({ forceRefresh = false } = {}) {
  const profilesByToken = useAppSelector((state) => state.DoctorPatientsList.unverifiedTokens);
  const accountRecordsByToken = useAppSelector((state) => state.Account.details.validTokenObjectsByToken);
  useQuery(getUnverifiedTokens, [], { enabled: forceRefresh });

  return useMemo(() => {
    // If the account contains a record that wasn't verified here, the patient has added the record with a code. It
    // needs no verification, so don't list it.
    const wasAddedByCode = ({ tokenDetails, verified }: UnverifiedProfile) =>
      !verified && tokenDetails.token in accountRecordsByToken;
    const profiles = Object.values(profilesByToken)
      .filter((profile) => !wasAddedByCode(profile))
      .sort((a, b) => getFirstName(a).localeCompare(getFirstName(b)));
    const unverifiedCount = profiles.filter(({ verified }) => !verified).length;
    return { profiles, unverifiedCount, hasUnverifiedTokens: unverifiedCount > 0 };
  }, [profilesByToken, accountRecordsByToken]);
}

const getFirstName = ({ tokenDetails }: UnverifiedProfile): string => tokenDetails.patient?.firstname ?? '';
