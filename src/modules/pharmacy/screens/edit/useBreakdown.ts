import { useEffect, useState } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import type { BasketPrescription, MedicineProfile } from '@/modules/orders/basket/replies';
import { BasketService } from '@/modules/orders/basket/service';

import { tokenOf } from '../../prescriptions/files';
import { getMedicineProfile } from '../../service';

type Profiles = Record<string, MedicineProfile>;

async function load(uploadid: string): Promise<Profiles> {
  const { prescription } = await BasketService.getPrescriptionBreakdown(uploadid);
  const profiles: Profiles = {};
  for (const { catalogid } of prescription.data) {
    if (!catalogid) continue;
    const [profile] = await getMedicineProfile({ id: catalogid }).catch(() => []);
    if (profile) profiles[catalogid] = profile;
  }
  return profiles;
}

/** The lines that a doctor wrote, with their products. A file from the phone has none, nor has a failed fetch. */
export function useBreakdown(prescription?: BasketPrescription) {
  const uploadid = tokenOf(prescription) && prescription?.uploadid;
  const [loaded, setLoaded] = useState<{ uploadid: string; profiles?: Profiles }>();
  const lines = useAppSelector((state) => state.Pharmacy.breakdown[uploadid ?? '']);

  useEffect(() => {
    if (!uploadid) return;
    let isWanted = true;
    void load(uploadid)
      .catch(() => undefined)
      .then((profiles) => isWanted && setLoaded({ uploadid, profiles }));
    return () => {
      isWanted = false;
    };
  }, [uploadid]);

  const profiles = loaded?.profiles;
  return { isLoaded: !uploadid || loaded?.uploadid === uploadid, lines: (profiles && lines) ?? [], profiles };
}
