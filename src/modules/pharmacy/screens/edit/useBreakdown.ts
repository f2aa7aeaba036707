import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { BasketPrescription, MedicineProfile } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { getPrescriptionToken } from '../../prescriptions/files';
import { getMedicineProfile } from '../../service';

type Profiles = Record<string, MedicineProfile>;

async function read(uploadid: string): Promise<Profiles> {
  const lines = await BasketService.getPrescriptionBreakdown(uploadid);
  const profiles: Profiles = {};
  await Promise.all(
    lines.map(async ({ catalogid }) => {
      const [profile] = catalogid ? await getMedicineProfile({ id: catalogid }).catch(() => []) : [];
      if (catalogid && profile) profiles[catalogid] = profile;
    }),
  );
  return profiles;
}

/** The lines that a doctor wrote, with their products, once they have come. A file from the phone has none. */
export function useBreakdown(prescription?: BasketPrescription) {
  const uploadid = (getPrescriptionToken(prescription) && prescription?.uploadid) || '';
  const lines = useAppSelector((state) => state.Pharmacy.breakdown[uploadid]);
  const { value: profiles, isLoaded } = useRead(() => read(uploadid), [uploadid], { enabled: !!uploadid });
  return { isAwaited: !!uploadid && !isLoaded, lines: (profiles && lines) ?? [], profiles };
}
