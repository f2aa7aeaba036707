import { useMemo } from 'react';

import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { getUnverifiedTokens } from '@/modules/accounts/unverified';

/** The records that clinics made for the account's number, by the patients' first names; fetched anew if asked to. */
export function useUnverifiedTokens({ forceRefresh = false } = {}) {
  const unverifiedTokensObj = useAppSelector((state) => state.DoctorPatientsList.unverifiedTokens);
  const held = useAppSelector((state) => state.Account.details.validTokenObjectsByToken);
  useRead(getUnverifiedTokens, [], { enabled: forceRefresh });

  return useMemo(() => {
    const profiles = Object.values(unverifiedTokensObj)
      // One that was taken over by a code waits no more.
      .filter(({ tokenDetails, verified }) => verified || !(tokenDetails.token in held))
      .sort((a, b) => nameOf(a.tokenDetails).localeCompare(nameOf(b.tokenDetails)));
    const unverifiedCount = profiles.filter(({ verified }) => !verified).length;
    return { profiles, unverifiedCount, hasUnverifiedTokens: unverifiedCount > 0 };
  }, [unverifiedTokensObj, held]);
}

const nameOf = ({ patient }: { patient?: { firstname?: string } }) => patient?.firstname ?? '';
