import { retryWithTimeout } from '@/core/reading/retry';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { findPrescription, isFileOrdered } from '@/modules/orders/basket/items';
import { BasketService } from '@/modules/orders/basket/service';

import { moveItemsToPrescription } from './moveItems';

export const alreadyThere = 'Prescription already in the basket';
export const itemsNotMovedMessage = 'Some items could not be added to the prescription. Please try again.';

/** Gives the id of the new prescription. Where there is none, the patient is told why. */
export async function addFile(...file: Parameters<typeof BasketService.addPrescription>): Promise<string | undefined> {
  const added = await BasketService.addPrescription(...file).catch(() => {});
  if (!added?.prescriptionid) showError(added ? alreadyThere : 'Please try again.');
  return added?.prescriptionid;
}

/** Added for medicines of which none has got in yet. */
const unfilled = new Set<string>();

/** Orders medicines by a prescription. One that `isNew` is there for them alone. Tells whether all of them got in. */
export async function addItemsToPrescription(
  prescriptionID: string,
  itemIDs: string[],
  isNew = false,
): Promise<boolean> {
  if (isNew) unfilled.add(prescriptionID);
  if (!unfilled.has(prescriptionID))
    return keepWhole(prescriptionID).then(
      async () => !(await moveItemsToPrescription(prescriptionID, itemIDs)),
      () => false,
    );

  const failed = await moveItemsToPrescription(prescriptionID, itemIDs);
  if (failed < itemIDs.length) unfilled.delete(prescriptionID);
  // Without lines it would stand for its whole file.
  else await retryWithTimeout(() => BasketService.removePrescription(prescriptionID)).catch(() => {});
  return !failed;
}

/** A file that is ordered as a whole stays so, with the medicines beside it. */
async function keepWhole(prescriptionID: string) {
  const contents = store.getState().Pharmacy;
  const held = findPrescription(contents.basket, prescriptionID);
  if (held && !held.remarks && isFileOrdered(held, contents))
    await BasketService.updatePrescription(prescriptionID, { partial: false });
}

type Outcome = [message: string, tell: typeof showSuccess];

/**
 * Another paper brings what it says itself, so the old one goes with its lines and instructions. The new one is there
 * before: a failure leaves both in sight. Gives what to tell once the basket is in front.
 */
export const removeReplaced = (prescriptionID: string): Promise<Outcome> =>
  BasketService.removePrescription(prescriptionID).then(
    () => ['Prescription successfully replaced', showSuccess],
    () => ['Could not remove prescription', showError],
  );
