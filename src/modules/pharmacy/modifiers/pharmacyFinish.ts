import { State_FeatureFlags } from '@/core/flags/featureFlags';
import type { GuideModifier } from '@/modules/modals/instructions/types';
import { addPrescriptionPharmacyFlow } from '@/modules/orders/basket/addPrescriptionPharmacyFlow';

type Host = Parameters<GuideModifier<'Order/Pharmacy'>>[0];

/** Leads from a guide to the pharmacy. A prescription goes into the basket first; if that fails, the guide stays. */
export async function pharmacyFinish({ params, replace }: Host): Promise<void> {
  const { prescriptionDetails = {} } = params;
  const { uploadid, token, coupons } = prescriptionDetails;
  if (!State_FeatureFlags.app_vxpharmacyv35)
    return replace('FormScreen', { formType: 'MedicineOrders', prescriptionDetails });
  await addPrescriptionPharmacyFlow({ uploadid, token, coupons, navigation: { navigate: replace } });
}
