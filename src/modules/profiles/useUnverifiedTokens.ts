import { useMemo } from 'react';

import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getUnverifiedTokens } from '@/modules/accounts/unverifiedRecords';
import type { UnverifiedProfile } from '@/modules/queueTokens/types';

/**
 * Returns the profiles that clinics have created for the account's mobile number. Each profile is a patient's data at
 * one doctor. The patient can verify a profile to add it to the account.
 *
 * - `profiles` also contains profiles that the patient has just verified, until the profiles are fetched again.
 * - `unverifiedCount` is the number of profiles that the patient still has to verify.
 *
 * With `forceRefresh`, fetches the profiles when the component mounts.
 */
export function useUnverifiedTokens({ forceRefresh = false } = {}) {
  const profilesByToken = useAppSelector((state) => state.DoctorPatientsList.unverifiedTokens);
  const accountProfilesByToken = useAppSelector((state) => state.Account.details.validTokenObjectsByToken);
  useQuery(getUnverifiedTokens, [], { enabled: forceRefresh });

  return useMemo(() => {
    // The patient can also add a profile with a code. Then the profile is in the account, but `verified` isn't set.
    const wasAddedWithCode = ({ verified, tokenDetails }: UnverifiedProfile) =>
      !verified && tokenDetails.token in accountProfilesByToken;
    const profiles = Object.values(profilesByToken)
      .filter((profile) => !wasAddedWithCode(profile))
      .sort((a, b) => getFirstName(a).localeCompare(getFirstName(b)));
    const unverifiedCount = profiles.filter(({ verified }) => !verified).length;
    return { profiles, unverifiedCount, hasUnverifiedTokens: unverifiedCount > 0 };
  }, [profilesByToken, accountProfilesByToken]);
}

const getFirstName = ({ tokenDetails }: UnverifiedProfile): string => tokenDetails.patient?.firstname ?? '';
