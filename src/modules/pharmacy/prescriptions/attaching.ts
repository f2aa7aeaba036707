import { retryWithTimeout } from '@/core/reading/retry';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { findPrescription, isEverythingOrdered } from '@/modules/orders/basket/items';
import { BasketService } from '@/modules/orders/basket/service';

import { moveItemsToPrescription } from './moveItems';

export const alreadyInBasketMessage = 'Prescription already in the basket';
export const itemsNotMovedMessage = 'Some items could not be added to the prescription. Please try again.';

type AddPrescriptionArguments = Parameters<typeof BasketService.addPrescription>;

/** Adds a prescription to the basket and returns its id. If that fails, shows an error and returns undefined. */
export async function addPrescriptionFile(...addArguments: AddPrescriptionArguments): Promise<string | undefined> {
  const response = await BasketService.addPrescription(...addArguments).catch(() => {});
  const prescriptionID = response?.prescriptionid;
  if (!prescriptionID) showError(response ? alreadyInBasketMessage : 'Please try again.');
  return prescriptionID;
}

/**
 * The patient can attach a new prescription for certain items in the basket. The app then moves these items into the
 * prescription. This set contains the ids of new prescriptions that still have no items.
 */
const emptyNewPrescriptions = new Set<string>();

/**
 * Moves basket items without a prescription into a prescription in the basket. Returns whether all items were moved.
 * Pass `isNew` if the prescription was added to the basket only for these items. If no item can be moved, the new
 * prescription is then removed again.
 */
export async function addItemsToPrescription(
  prescriptionID: string,
  itemIDs: string[],
  { isNew }: { isNew: boolean },
): Promise<boolean> {
  if (isNew) emptyNewPrescriptions.add(prescriptionID);
  if (!emptyNewPrescriptions.has(prescriptionID)) return addItemsToExistingPrescription(prescriptionID, itemIDs);

  const failedCount = await moveItemsToPrescription(prescriptionID, itemIDs);
  if (failedCount < itemIDs.length) {
    emptyNewPrescriptions.delete(prescriptionID);
  } else {
    // No item could be moved, so the new prescription is still empty. If it stayed in the basket, everything in its
    // file would be ordered.
    await retryWithTimeout(() => BasketService.removePrescription(prescriptionID)).catch(() => {});
  }
  return failedCount === 0;
}

async function addItemsToExistingPrescription(prescriptionID: string, itemIDs: string[]): Promise<boolean> {
  try {
    await keepWholeFileOrdered(prescriptionID);
  } catch {
    return false;
  }
  const failedCount = await moveItemsToPrescription(prescriptionID, itemIDs);
  return failedCount === 0;
}

/**
 * Call this before items are added to a prescription. If the patient orders everything in the prescription file, saves
 * this choice. Without the saved choice, the back end would only order the added items.
 */
async function keepWholeFileOrdered(prescriptionID: string) {
  const pharmacyState = store.getState().Pharmacy;
  const prescription = findPrescription(pharmacyState.basket, prescriptionID);
  // If there are instructions (`remarks`), the patient only orders the items that the instructions mention.
  if (!prescription || prescription.remarks) return;
  if (isEverythingOrdered(prescription, pharmacyState)) {
    await BasketService.updatePrescription(prescriptionID, { partial: false });
  }
}

type ResultMessage = [message: string, showMessage: typeof showSuccess];

/**
 * Removes a prescription, with its items and instructions, after the patient has replaced it with another one. Call
 * this only after the new prescription was added to the basket. Returns the message to show once the basket is open.
 */
export const removeReplacedPrescription = (prescriptionID: string): Promise<ResultMessage> =>
  BasketService.removePrescription(prescriptionID).then(
    () => ['Prescription successfully replaced', showSuccess],
    () => ['Could not remove prescription', showError],
  );
