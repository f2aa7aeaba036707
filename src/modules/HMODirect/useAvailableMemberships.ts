import { useAppSelector } from '@/core/store/useAppSelector';

import { KnownHMOPartners } from './constants';

/** The insurers of which the account is a member, each with its member ids. */
export function useAvailableMemberships(): [partnerCode: string, memberIDs: string[]][] {
  const memberships = useAppSelector((state) => state.HMODirect.memberships);
  return Object.values(KnownHMOPartners).flatMap((code) =>
    memberships[code]?.length ? [[code, memberships[code]]] : [],
  );
}
