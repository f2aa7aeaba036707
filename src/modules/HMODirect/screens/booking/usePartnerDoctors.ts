import { useRead } from '@/core/reading/useRead';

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

/** An insurer's doctors, fetched whenever the patient comes to the screen. */
export const usePartnerDoctors = (partnerCode: string) =>
  useRead(() => getPartnerDoctors(partnerCode), [partnerCode], { refetchOnFocus: true });
