/*
 * Uploads the chosen files and attaches them to the basket. A single file can become the new photo
 * of a prescription, replace a doctor's prescription, or become a new prescription that takes over
 * basket items. Several files each become a prescription of their own, and then replace and
 * basketItemIDs play no part. Finished uploads are remembered while the screen is mounted, so
 * another press after a failure does not repeat them. Full or partial success leads back to the
 * basket, while a complete failure leaves the screen open.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { StackActions } from '@/core/navigation/StackActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryOnce } from '@/core/reading/retry';
import { isOutage } from '@/core/requests/RequestFailure';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { UploadFile } from '@/modules/files/cloud/UploadFile';
import type { FileRecord } from '@/modules/files/schemas';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { createPrescriptionFields } from '@/modules/orders/basket/addPrescriptionPharmacyFlow';
import { findPrescription } from '@/modules/orders/basket/items';
import { BasketService } from '@/modules/orders/basket/service';
import { openBasket } from '@/modules/pharmacy/openBasket';
import {
  addItemsToPrescription,
  addPrescriptionFile,
  itemsNotMovedMessage,
  removeReplacedPrescription,
} from '@/modules/pharmacy/prescriptions/attaching';
import { getPatientRecordToken } from '@/modules/pharmacy/prescriptions/files';
import type { AttachParams } from '@/modules/pharmacy/routeNames';
import { Language } from '@/texts/Language';

import type { ChosenFile } from '../../routeNames';

export function useAttachFiles(files: ChosenFile[], { replace, basketItemIDs = [] }: AttachParams) {
  const navigation = useNavigation();
  const route = useRoute();
  const [showLoading, setShowLoading] = useState(false);
  // The initializer runs once, so all renders share this map. Its keys are the file objects
  // themselves, so a copy of a file counts as a different file. Changing the map causes no render,
  // and none is needed.
  const [uploadedFiles] = useState(() => new Map<ChosenFile, FileRecord>());

  /** Uploads each file only once. A second upload would add another prescription to the basket. */
  async function upload(file: ChosenFile) {
    // If the upload throws, nothing is stored, and the next attempt uploads the file again.
    const uploadedFile = uploadedFiles.get(file) ?? (await UploadFile.prescription(file));
    uploadedFiles.set(file, uploadedFile);
    return uploadedFile;
  }

  async function returnToBasket(prescriptionID: string, message: string, showMessage = showSuccess) {
    // The user may leave while the request is running. Popping two screens would then close the
    // wrong ones, so navigation is skipped, but the message still appears.
    const isScreenOpen = await waitUntilFocusedOrClosed(route);
    if (isScreenOpen) {
      // Closes this screen and the file selector.
      navigation.dispatch(StackActions.pop(2));
      openBasket(navigation, { prescriptionID });
    }
    setTimeout(() => showMessage(message), 400);
  }

  // Keeps the prescription and its items, and changes only its file and source. After a failure
  // the screen stays open, and the next press goes straight to this update because the upload is
  // remembered.
  async function replacePhoto(prescriptionID: string, uploadid?: string) {
    try {
      await BasketService.updatePrescription(prescriptionID, { source: 'custom', uploadid });
    } catch {
      return showError('Please try again.');
    }
    // Runs only after the update has succeeded, so a failed one leaves the coupon in place.
    store.dispatch(Pharmacy.removeCoupon({ prescriptionID }));
    await returnToBasket(prescriptionID, 'Prescription successfully replaced');
  }

  async function attach({ uploadid, coupons }: FileRecord) {
    // Read from the store at the time of the press. The kind of prescription found here decides
    // between updating it and adding a new one.
    const replacedPrescription = findPrescription(store.getState().Pharmacy.basket, replace?.id);
    const isFromDoctor = !!getPatientRecordToken(replacedPrescription);
    const isPhotoReplaced = !!replace && !isFromDoctor;
    if (isPhotoReplaced) return replacePhoto(replace.id, uploadid);

    const prescriptionFields = createPrescriptionFields({ uploadid, coupons }, 'custom');
    const hasItemsToMove = basketItemIDs.length > 0;
    // When items are to be moved, the basket changes again right away, so the refresh is left out
    // at this point.
    const prescriptionID = await addPrescriptionFile(prescriptionFields, { refresh: !hasItemsToMove });
    // Without an ID there is nothing to move items to or to open, so the screen stays as it is.
    if (!prescriptionID) return;
    if (replace) {
      // The old prescription goes only after the new one exists, so a failed addition does not
      // cost the patient the old one. The result brings both the message and the function that
      // shows it.
      const [message, showMessage] = await removeReplacedPrescription(replace.id);
      return returnToBasket(prescriptionID, message, showMessage);
    }
    if (hasItemsToMove) {
      const areAllMoved = await addItemsToPrescription(prescriptionID, basketItemIDs, { isNew: true });
      // The prescription itself was added, so the basket opens even if some items stayed behind.
      if (!areAllMoved) return returnToBasket(prescriptionID, itemsNotMovedMessage, showError);
      showSuccess('Items successfully added to the new prescription');
    }
    await returnToBasket(prescriptionID, 'Prescription added successfully');
  }

  async function attachSingleFile(file?: ChosenFile) {
    if (!file?.uri) return;
    // An outage gets one more attempt, but a rejection such as a 400 does not. The final error
    // becomes undefined, which leads to the message below.
    const uploadedFile = await retryOnce(() => upload(file)).catch(() => undefined);
    if (!uploadedFile) return showError(Language.get('txt287'));
    setShowLoading(true);
    await attach(uploadedFile);
  }

  async function attachAllFiles() {
    setShowLoading(true);
    const remainingFiles = new Set(files);
    const prescriptionIDs: (string | undefined)[] = [];
    // Loop over the files twice, because a file gets a second attempt after an outage.
    for (const file of [...files, ...files]) {
      if (!remainingFiles.has(file)) continue;
      // Taken out before the attempt, so a success or a rejection is final. Only an outage puts
      // the file back for the second pass. For files A, B and C with an outage at A, the order of
      // attempts is A, B, C, A.
      remainingFiles.delete(file);
      try {
        const { uploadid } = await upload(file);
        const prescriptionFields = createPrescriptionFields({ uploadid }, 'custom');
        const { prescriptionid } = await BasketService.addPrescription(prescriptionFields, { refresh: false });
        // One entry for each added file, even if the reply has no ID, because the count of
        // failures relies on the length.
        prescriptionIDs.push(prescriptionid);
      } catch (error) {
        if (isOutage(error)) remainingFiles.add(file);
      }
    }

    const failedCount = files.length - prescriptionIDs.length;
    // With three files and two entries, one has failed and the basket still opens. Only if all
    // three failed does the screen stay open for another try.
    if (failedCount === files.length) return showError(Language.get('txt287'));
    const firstPrescriptionID = prescriptionIDs.find(Boolean) ?? '';
    if (failedCount > 0) {
      const message = `${failedCount} of ${files.length} prescriptions could not be added`;
      return returnToBasket(firstPrescriptionID, message, showError);
    }
    await returnToBasket(firstPrescriptionID, 'Prescriptions added successfully');
  }

  const [attachFiles, isBusy] = useAsyncAction(async () => {
    // An empty list takes the second branch, where the missing file ends the action without a
    // message.
    if (files.length > 1) await attachAllFiles();
    else await attachSingleFile(files[0]);
    setShowLoading(false);
  });
  return {
    attachFiles,
    isBusy,
    /** False while a single file is uploading, so that its preview stays visible. */
    showLoading,
  };
}
