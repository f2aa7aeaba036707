import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { StackActions } from '@/core/navigation/StackActions';
import { waitForFocus } from '@/core/navigation/waitForFocus';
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
  addFile,
  addItemsToPrescription,
  itemsNotMovedMessage,
  removeReplaced,
} from '@/modules/pharmacy/prescriptions/attaching';
import { getPrescriptionToken } from '@/modules/pharmacy/prescriptions/files';
import type { AttachParams } from '@/modules/pharmacy/routeNames';
import { Language } from '@/texts/Language';

import type { ChosenFile } from '../../routeNames';

/** Uploads files from the phone, makes them prescriptions of the basket, and returns there. */
export function useAttachFiles(files: ChosenFile[], { replace, basketItemIDs = [] }: AttachParams) {
  const navigation = useNavigation();
  const route = useRoute();
  const [isLoading, setLoading] = useState(false);
  const [uploads] = useState(() => new Map<ChosenFile, FileRecord>());

  /** Once for each file: the basket may hold it although no answer said so, and would take another upload as another. */
  async function upload(file: ChosenFile) {
    const uploaded = uploads.get(file) ?? (await UploadFile.prescription(file));
    uploads.set(file, uploaded);
    return uploaded;
  }

  async function redirectAction(prescriptionID: string, message: string, tell = showSuccess) {
    if (await waitForFocus(route)) {
      navigation.dispatch(StackActions.pop(2));
      openBasket(navigation, { prescriptionID });
    }
    setTimeout(() => tell(message), 400);
  }

  /** A better photo of the same paper: what was chosen of it still holds. */
  async function replacePhoto(id: string, uploadid?: string) {
    try {
      await BasketService.updatePrescription(id, { source: 'custom', uploadid });
    } catch {
      return showError('Please try again.');
    }
    store.dispatch(Pharmacy.removeCoupon({ prescriptionID: id }));
    await redirectAction(id, 'Prescription successfully replaced');
  }

  async function attach({ uploadid, coupons }: FileRecord) {
    const replaced = findPrescription(store.getState().Pharmacy.basket, replace?.id);
    if (replace && !getPrescriptionToken(replaced)) return replacePhoto(replace.id, uploadid);

    const id = await addFile(createPrescriptionFields({ uploadid, coupons }, 'custom'), {
      refresh: !basketItemIDs.length,
    });
    if (!id) return;
    if (replace) return redirectAction(id, ...(await removeReplaced(replace.id)));
    if (basketItemIDs.length) {
      if (!(await addItemsToPrescription(id, basketItemIDs, true)))
        return redirectAction(id, itemsNotMovedMessage, showError);
      showSuccess('Items successfully added to the new prescription');
    }
    await redirectAction(id, 'Prescription added successfully');
  }

  async function attachOne([file]: ChosenFile[]) {
    if (!file?.uri) return;
    const uploaded = await retryOnce(() => upload(file)).catch(() => undefined);
    if (!uploaded) return showError(Language.get('txt287'));
    setLoading(true);
    await attach(uploaded);
  }

  /** What an outage has stopped gets one more try, from the step at which it failed. */
  async function attachAll() {
    setLoading(true);
    const left = new Set(files);
    const added: (string | undefined)[] = [];
    for (const file of [...files, ...files]) {
      if (!left.delete(file)) continue;
      try {
        const { uploadid } = await upload(file);
        const prescription = createPrescriptionFields({ uploadid }, 'custom');
        added.push((await BasketService.addPrescription(prescription, { refresh: false })).prescriptionid);
      } catch (failure) {
        if (isOutage(failure)) left.add(file);
      }
    }
    if (!added.length) return showError(Language.get('txt287'));
    const first = added.find(Boolean) ?? '';
    const missing = files.length - added.length;
    if (missing)
      await redirectAction(first, `${missing} of ${files.length} prescriptions could not be added`, showError);
    else await redirectAction(first, 'Prescriptions added successfully');
  }

  const [uploadData, isBusy] = useAsyncAction(async () => {
    await (files.length > 1 ? attachAll() : attachOne(files));
    setLoading(false);
  });
  return { uploadData, isBusy, isLoading };
}
