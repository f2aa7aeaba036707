import { useAppSelector } from '@/core/store/useAppSelector';

import { KnownHMOPartners } from './constants';

export function useAvailableMemberships(): [partnerCode: string, memberIds: string[]][] {
  const memberships = useAppSelector((state) => state.HMODirect.memberships);
  return Object.values(KnownHMOPartners).flatMap((partnerCode) => {
    const memberIds = memberships[partnerCode];
    return memberIds?.length ? [[partnerCode, memberIds]] : [];
  });
}
