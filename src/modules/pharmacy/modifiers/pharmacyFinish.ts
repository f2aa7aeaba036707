import { State_FeatureFlags } from '@/core/flags/featureFlags';
import type { GuideSettingsFactory } from '@/modules/modals/instructions/types';
import { addPrescriptionPharmacyFlow } from '@/modules/orders/basket/addPrescriptionPharmacyFlow';

type GuideScreen = Parameters<GuideSettingsFactory<'Order/Pharmacy'>>[0];

/**
 * Runs when the patient has read the instructions for ordering medicines. Adds the prescription from the route params
 * to the basket, and opens the basket.
 */
export async function pharmacyFinish({ params, replace }: GuideScreen): Promise<void> {
  const { prescriptionDetails = {} } = params;
  const isBasketEnabled = State_FeatureFlags.app_vxpharmacyv35;
  if (!isBasketEnabled) return replace('FormScreen', { formType: 'MedicineOrders', prescriptionDetails });
  const { uploadid, token, coupons } = prescriptionDetails;
  await addPrescriptionPharmacyFlow({ uploadid, token, coupons, navigation: { navigate: replace } });
}
