import { useAppSelector } from '@/core/store/useAppSelector';

import { KnownHMOPartners } from './constants';

/** Returns the insurers at which the account has memberships, each with the member ids. */
export function useAvailableMemberships(): [partnerCode: string, memberIds: string[]][] {
  const memberships = useAppSelector((state) => state.HMODirect.memberships);
  return Object.values(KnownHMOPartners).flatMap((partnerCode) => {
    const memberIds = memberships[partnerCode];
    return memberIds?.length ? [[partnerCode, memberIds]] : [];
  });
}
