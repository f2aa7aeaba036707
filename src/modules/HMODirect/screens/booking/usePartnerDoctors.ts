import { useQuery } from '@/core/reading/useQuery';

import { KnownHMOPartnersInfo } from '../../partners';
import { getHMODoctors } from '../../service';

async function fetchPartnerDoctors(partnerCode: string) {
  const customProfilesByUsertag = KnownHMOPartnersInfo[partnerCode]?.doctorDataRemap;
  const doctors = await getHMODoctors(partnerCode);
  return doctors.map((doctor) => {
    const customProfile = customProfilesByUsertag?.[doctor.usertag];
    return { ...doctor, name: customProfile?.name ?? doctor.name, Picture: customProfile?.Picture };
  });
}

export type PartnerDoctor = Awaited<ReturnType<typeof fetchPartnerDoctors>>[number];

export const usePartnerDoctors = (partnerCode: string) =>
  useQuery(() => fetchPartnerDoctors(partnerCode), [partnerCode], { refetchOnFocus: true });
