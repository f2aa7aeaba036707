import { patiently } from '@/core/reading/untilItComes';
import { tellError } from '@/core/snackbar/tell';
import { availableDefaultRedeemables, type ProgrammeCoupon } from '@/modules/wallet/coupons';

import { PharmacyScreenNames } from '../routeNames';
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

type File = Pick<Options, 'uploadid' | 'token' | 'coupons'>;

/** A file as the basket takes it: from a doctor, or else "custom", from the phone. */
export const newPrescriptionOf = ({ uploadid, token, coupons }: File, source = 'brv') => ({
  prescriptionname: '',
  source,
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
  const lines = await patiently(read, patience).catch(() => {});
  if (!lines) return void tellError('Failed to get prescription details');

  const file = newPrescriptionOf(options);
  const added = await patiently(() => BasketService.addPrescription(file, false), patience).catch(() => {});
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
 * Tells how many failed. The store gets the prescription only now: without lines it would stand for all that is in the
 * file.
 */
export async function addLines(lines: BreakdownLine[], prescriptionID: string): Promise<number> {
  const outcomes = await Promise.allSettled(
    lines.map((line) => BasketService.addItemToBasket(line, line.quantity, prescriptionID, patience)),
  );
  await BasketService.getBasket().catch(() => {});
  return outcomes.filter(({ status }) => status === 'rejected').length;
}
