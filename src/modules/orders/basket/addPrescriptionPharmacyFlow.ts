import { retryWithTimeout } from '@/core/reading/retry';
import { showError } from '@/core/snackbar/showMessage';
import { availableDefaultRedeemables, type ProgrammeCoupon } from '@/modules/wallet/programmeCoupons';

import { PharmacyScreenNames } from '../routeNames';
import type { BreakdownLine } from './schemas';
import { BasketService } from './service';

type Options = {
  uploadid?: string;
  token?: string;
  coupons?: ProgrammeCoupon[];
  navigation: {
    navigate(name: typeof PharmacyScreenNames.PharmacyLanding): void;
    navigate(name: typeof PharmacyScreenNames.Basket, params: { prescriptionID: string }): void;
  };
  /** Whether the caller opens the basket. By default, `addPrescriptionPharmacyFlow` opens it. */
  overrideSuccess?: boolean;
};

const addItemsError = 'An error occurred when pre-populating prescription items.';

/** How long each request is retried during an outage. */
const retryTimeoutMs = 30_000;

type PrescriptionFile = Pick<Options, 'uploadid' | 'token' | 'coupons'>;

/** `source` is "brv" for a doctor's prescription and "custom" for a file from the patient's phone. */
export const createPrescriptionFields = ({ uploadid, token, coupons }: PrescriptionFile, source = 'brv') => ({
  prescriptionname: '',
  source,
  uploadid,
  token,
  // Order only the items in the basket, and not everything in the prescription file.
  partial: true,
  remarks: '',
  coupons: availableDefaultRedeemables(coupons),
});

/**
 * Adds a doctor's prescription and its items to the basket, and opens the basket. Returns the prescription's id, or ''
 * if the basket already contains the prescription. After an error, returns `undefined`.
 */
export async function addPrescriptionPharmacyFlow(options: Options): Promise<string | undefined> {
  const { uploadid, token, navigation, overrideSuccess: doesCallerOpenBasket } = options;
  if (!uploadid || !token) {
    navigation.navigate(PharmacyScreenNames.PharmacyLanding);
    return undefined;
  }
  const openBasketIfNeeded = (prescriptionID: string) => {
    if (!doesCallerOpenBasket) navigation.navigate(PharmacyScreenNames.Basket, { prescriptionID });
  };

  const fetchItems = () => BasketService.getPrescriptionBreakdown(uploadid);
  const items = await retryWithTimeout(fetchItems, retryTimeoutMs).catch(() => {});
  if (!items) {
    showError('Failed to get prescription details');
    return undefined;
  }

  const fields = createPrescriptionFields(options);
  // This request can be retried, because the basket never accepts the same file twice.
  const addPrescription = () => BasketService.addPrescription(fields, { refresh: false });
  const prescription = await retryWithTimeout(addPrescription, retryTimeoutMs).catch(() => {});
  if (!prescription) {
    showError('An error occurred. Kindly check if this prescription is already in your basket.');
    return undefined;
  }
  const { prescriptionid } = prescription;
  if (!prescriptionid) {
    openBasketIfNeeded('');
    showError('Prescription is already in the basket.');
    return '';
  }

  const failedCount = await addPrescriptionItems(items, prescriptionid);
  const haveAllFailed = failedCount > 0 && failedCount === items.length;
  if (haveAllFailed) {
    showError(addItemsError);
    return undefined;
  }
  // The basket shows the patient which items could not be added.
  openBasketIfNeeded(prescriptionid);
  return prescriptionid;
}

/** Returns the number of items that could not be added. */
export async function addPrescriptionItems(items: BreakdownLine[], prescriptionID: string): Promise<number> {
  const addItem = (item: BreakdownLine) =>
    BasketService.addItemToBasket(item, item.quantity, prescriptionID, { retryTimeoutMs });
  const results = await Promise.allSettled(items.map(addItem));
  // Until the items are added, the basket contains the prescription without items, which means that the patient orders
  // all its medicines. So don't fetch the basket earlier.
  await BasketService.getBasket().catch(() => {});
  return results.filter(({ status }) => status === 'rejected').length;
}
