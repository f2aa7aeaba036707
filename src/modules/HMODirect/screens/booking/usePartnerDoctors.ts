import { useQuery } from '@/core/reading/useQuery';

import { KnownHMOPartnersInfo } from '../../partners';
import { getHMODoctors } from '../../service';

async function fetchPartnerDoctors(partnerCode: string) {
  const replacementsByUsertag = KnownHMOPartnersInfo[partnerCode]?.doctorDataRemap;
  const doctors = await getHMODoctors(partnerCode);
  return doctors.map((doctor) => {
    const replacement = replacementsByUsertag?.[doctor.usertag];
    return { ...doctor, name: replacement?.name ?? doctor.name, Picture: replacement?.Picture };
  });
}

export type PartnerDoctor = Awaited<ReturnType<typeof fetchPartnerDoctors>>[number];

export const usePartnerDoctors = (partnerCode: string) =>
  useQuery(() => fetchPartnerDoctors(partnerCode), [partnerCode], { refetchOnFocus: true });
