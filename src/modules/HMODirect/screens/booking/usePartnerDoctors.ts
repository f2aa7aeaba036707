import { useRead } from '@/core/hooks/useRead';

import { KnownHMOPartnersInfo } from '../../partners';
import { getHMODoctors } from '../../service';

async function getPartnerDoctors(partnerCode: string) {
  const remap = KnownHMOPartnersInfo[partnerCode]?.doctorDataRemap;
  return (await getHMODoctors(partnerCode)).map((doctor) => {
    const own = remap?.[doctor.usertag];
    return { ...doctor, name: own?.name ?? doctor.name, Picture: own?.Picture };
  });
}

export type ShownDoctor = Awaited<ReturnType<typeof getPartnerDoctors>>[number];

/** An insurer's doctors, fetched whenever the patient comes to the screen: null where they could not be. */
export function usePartnerDoctors(partnerCode: string) {
  const read = () => getPartnerDoctors(partnerCode);
  const { value, hasFailed, refresh } = useRead(read, { key: partnerCode, follows: true });
  return { doctors: value ?? (hasFailed ? null : undefined), refresh };
}
