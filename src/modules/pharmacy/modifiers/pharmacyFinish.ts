import { State_FeatureFlags } from '@/core/flags/featureFlags';
import type { GuideModifier } from '@/modules/modals/instructions/types';
import { addPrescriptionPharmacyFlow } from '@/modules/orders/basket/addPrescriptionPharmacyFlow';

type GuideHost = Parameters<GuideModifier<'Order/Pharmacy'>>[0];

/**
 * Replaces a guide with the pharmacy, after adding the guide's prescription to the basket. If that fails, the guide
 * stays open.
 */
export async function pharmacyFinish({ params, replace }: GuideHost): Promise<void> {
  const { prescriptionDetails = {} } = params;
  const isBasketEnabled = State_FeatureFlags.app_vxpharmacyv35;
  if (!isBasketEnabled) return replace('FormScreen', { formType: 'MedicineOrders', prescriptionDetails });
  const { uploadid, token, coupons } = prescriptionDetails;
  await addPrescriptionPharmacyFlow({ uploadid, token, coupons, navigation: { navigate: replace } });
}
