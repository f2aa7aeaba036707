import { retryWithTimeout } from '@/core/reading/retry';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { findPrescription, includesUnlistedMedicines } from '@/modules/orders/basket/items';
import { BasketService } from '@/modules/orders/basket/service';

import { moveItemsToPrescription } from './moveItems';

export const alreadyInBasketMessage = 'Prescription already in the basket';
export const itemsNotMovedMessage = 'Some items could not be added to the prescription. Please try again.';

type AddPrescriptionArguments = Parameters<typeof BasketService.addPrescription>;

export async function addPrescriptionFile(...addArguments: AddPrescriptionArguments): Promise<string | undefined> {
  const response = await BasketService.addPrescription(...addArguments).catch(() => {});
  const prescriptionID = response?.prescriptionid;
  if (!prescriptionID) showError(response ? alreadyInBasketMessage : 'Please try again.');
  return prescriptionID;
}

/** The ids of new prescriptions into which the app hasn't moved any items yet. */
const emptyNewPrescriptions = new Set<string>();

/**
 * Moves basket items into a prescription, and returns whether all items were moved. If the prescription is new and no
 * item was moved, removes the prescription from the basket.
 */
export async function addItemsToPrescription(
  prescriptionID: string,
  itemIDs: string[],
  { isNew }: { isNew: boolean },
): Promise<boolean> {
  if (isNew) emptyNewPrescriptions.add(prescriptionID);
  if (!emptyNewPrescriptions.has(prescriptionID)) return addItemsToExistingPrescription(prescriptionID, itemIDs);

  const failedCount = await moveItemsToPrescription(prescriptionID, itemIDs);
  const hasMovedItems = failedCount < itemIDs.length;
  if (hasMovedItems) {
    emptyNewPrescriptions.delete(prescriptionID);
  } else {
    // A prescription without items counts as an order for all its medicines, so remove the new prescription.
    await retryWithTimeout(() => BasketService.removePrescription(prescriptionID)).catch(() => {});
  }
  return failedCount === 0;
}

async function addItemsToExistingPrescription(prescriptionID: string, itemIDs: string[]): Promise<boolean> {
  try {
    await keepOtherMedicinesInBasket(prescriptionID);
  } catch {
    // Don't add the items, because they could replace the prescription's other medicines in the basket.
    return false;
  }
  const failedCount = await moveItemsToPrescription(prescriptionID, itemIDs);
  return failedCount === 0;
}

/**
 * If the basket lists no items for a prescription, the patient orders all its medicines. Call this before adding an
 * item. Otherwise, the patient would only order that item.
 */
async function keepOtherMedicinesInBasket(prescriptionID: string) {
  const pharmacyState = store.getState().Pharmacy;
  const prescription = findPrescription(pharmacyState.basket, prescriptionID);
  if (!prescription || !includesUnlistedMedicines(prescription, pharmacyState)) return;
  const { remarks: patientInstructions } = prescription;
  // The instructions already limit the order to certain medicines.
  if (patientInstructions) return;
  // With `partial: false`, the order includes medicines that the basket does not list.
  await BasketService.updatePrescription(prescriptionID, { partial: false });
}

type ResultMessage = [message: string, showMessage: typeof showSuccess];

/** Call this after the new prescription was added to the basket. */
export const removeReplacedPrescription = (prescriptionID: string): Promise<ResultMessage> =>
  BasketService.removePrescription(prescriptionID).then(
    () => ['Prescription successfully replaced', showSuccess],
    () => ['Could not remove prescription', showError],
  );
