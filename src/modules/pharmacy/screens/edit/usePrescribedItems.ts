import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { BasketPrescription } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { getPrescriptionToken } from '../../prescriptions/files';
import { getMedicineProfile } from '../../service';
import type { MedicineProfiles } from './itemChanges';

/** Fetches the prescribed medicines into the store. Returns their catalogue profiles by `catalogid`. */
async function fetchPrescribedItems(uploadid: string): Promise<MedicineProfiles> {
  const prescribedItems = await BasketService.getPrescriptionBreakdown(uploadid);
  const profiles: MedicineProfiles = {};
  const fetchProfile = async (catalogid: string) => {
    const [profile] = await getMedicineProfile({ id: catalogid }).catch(() => []);
    if (profile) profiles[catalogid] = profile;
  };
  const catalogIDs = prescribedItems.flatMap(({ catalogid }) => catalogid || []);
  await Promise.all(catalogIDs.map(fetchProfile));
  return profiles;
}

/** Loads the medicines that the doctor prescribed. A file from the patient's phone has none. */
export function usePrescribedItems(prescription?: BasketPrescription) {
  const isFromDoctor = !!getPrescriptionToken(prescription);
  const uploadid = (isFromDoctor && prescription?.uploadid) || '';
  const storedItems = useAppSelector((state) => state.Pharmacy.breakdown[uploadid]);
  const { value: profiles, isLoaded } = useRead(() => fetchPrescribedItems(uploadid), [uploadid], {
    enabled: !!uploadid,
  });
  return {
    /** Stays true after an error, because the request is then retried. */
    isLoading: !!uploadid && !isLoaded,
    prescribedItems: (profiles && storedItems) ?? [],
    profiles: profiles ?? {},
  };
}
