import { mayStillCome, persist, within } from '@/core/reading/persist';
import { tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { availableDefaultRedeemables, type ProgrammeCoupon } from '@/modules/wallet/coupons';

import { PharmacyScreenNames } from '../routeNames';
import { Pharmacy } from './actions';
import type { BreakdownLine } from './replies';
import { BasketService } from './service';

type Options = {
  uploadid?: string;
  token?: string;
  coupons?: ProgrammeCoupon[];
  navigation: {
    navigate(name: typeof PharmacyScreenNames.PharmacyLanding): void;
  } & { navigate(name: typeof PharmacyScreenNames.Basket, params: { prescriptionID: string }): void };
  /** The caller opens the basket itself. */
  overrideSuccess?: boolean;
};

const linesMissing = 'An error occurred when pre-populating prescription items.';

/** So long, in milliseconds, each step is followed up over a poor connection. */
const patience = 30_000;

/** A doctor's file as the basket takes it. */
export const doctorsPrescription = ({ uploadid, token, coupons }: Pick<Options, 'uploadid' | 'token' | 'coupons'>) => ({
  prescriptionname: '',
  source: 'brv',
  uploadid,
  token,
  partial: true,
  remarks: '',
  coupons: availableDefaultRedeemables(coupons),
});

/**
 * Puts a doctor's prescription into the basket with all its lines, and opens the basket. Without both ids it opens the
 * pharmacy instead. Gives the prescription's id, which is empty for one that was in the basket already, or nothing after
 * a failure, of which the patient is told.
 */
export async function addPrescriptionPharmacyFlow(options: Options): Promise<string | undefined> {
  const { uploadid, token, navigation } = options;
  if (!uploadid || !token) return void navigation.navigate(PharmacyScreenNames.PharmacyLanding);
  const open = (prescriptionID: string) =>
    options.overrideSuccess || navigation.navigate(PharmacyScreenNames.Basket, { prescriptionID });

  // Both can be asked for again without harm: the basket holds a file only once.
  const read = () => BasketService.getPrescriptionBreakdown(uploadid);
  const lines = await persist(read, within(patience)).catch(() => {});
  if (!lines) return void tellError('Failed to get prescription details');

  const file = doctorsPrescription(options);
  const added = await persist(() => BasketService.addPrescription(file, false), within(patience)).catch(() => {});
  if (!added) return void tellError('An error occurred. Kindly check if this prescription is already in your basket.');
  if (!added.prescriptionid) {
    open('');
    tellError('Prescription is already in the basket.');
    return '';
  }

  const missing = await addLines(lines, added.prescriptionid);
  if (missing && missing === lines.length) return void tellError(linesMissing);
  // The basket names those that are missing.
  open(added.prescriptionid);
  return added.prescriptionid;
}

/**
 * One after another, so that they keep the doctor's order. Tells how many failed. The store gets the prescription only
 * now: without lines it would stand for all that is in the file.
 */
export async function addLines(lines: BreakdownLine[], prescriptionID: string): Promise<number> {
  let failed = 0;
  const items = lines.map((item) => ({ item, quantity: item.quantity ?? 1, prescriptionID }));
  // The app may be closed before all are there. What is then in the basket would pass for the whole prescription.
  store.dispatch(Pharmacy.awaitItems(items));
  for (const { item, quantity } of items) {
    const add = () => BasketService.addItemToBasket(item, quantity, prescriptionID);
    // One that did arrive is found, not added twice. Once that is known, the connection is mostly good again.
    const addAgain = (failure: unknown) => (mayStillCome(failure) ? persist(add, within(patience)) : Promise.reject());
    try {
      await add().catch(addAgain);
    } catch {
      failed += 1;
    }
  }
  await BasketService.getBasket().catch(() => {});
  return failed;
}
