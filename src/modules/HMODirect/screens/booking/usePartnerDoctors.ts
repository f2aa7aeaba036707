import { useCallback, useEffect, useState } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { useNewest } from '@/core/hooks/useNewest';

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

/** An insurer's doctors, fetched whenever the screen comes to the front: none while they load, null after a failure. */
export function usePartnerDoctors(partnerCode: string) {
  const [doctors, setDoctors] = useState<ShownDoctor[] | null>();
  const ask = useNewest();
  const isInFront = useInFront();
  const load = useCallback(async () => {
    const isNewest = ask();
    setDoctors((known) => (known?.length ? known : undefined));
    const found = await getPartnerDoctors(partnerCode).catch(() => null);
    if (isNewest()) setDoctors(found);
  }, [ask, partnerCode]);
  useEffect(() => {
    if (isInFront) void load();
  }, [isInFront, load]);
  return { doctors, load };
}
