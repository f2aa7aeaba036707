import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { findSectionIndexByPrescriptionID } from '@/modules/orders/basket/prices';
import type { BasketPrescription } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { tellSuccessAfter } from '../messages';
import { getPrescriptionToken } from './files';

type Change = Omit<BasketPrescription, 'prescriptionid' | 'items'>;
type Texts = { success: string; fail: string };
type Update = { payload: Change; snackbarOverride?: Partial<Texts>; thenCallback?: () => void };

const general = { success: 'Prescription updated successfully.', fail: 'Prescription update failed.' };

export function textsOf({ remarks, prescriptionname }: Change): Texts {
  if ((remarks == null) === (prescriptionname == null)) return general;
  if (remarks == null)
    return { success: 'Prescription renamed successfully', fail: 'Renaming failed, please try again.' };
  return remarks
    ? { success: 'Order instructions were successfully saved!', fail: 'Failed to update order instructions' }
    : { success: 'Order instructions were successfully removed!', fail: 'Failed to remove order instructions' };
}

/** Tells the patient whether it went well, and the caller too. */
const report = (call: Promise<unknown>, texts: Texts) =>
  call.then(
    () => {
      tellSuccessAfter(1000, texts.success);
      return true;
    },
    () => {
      showError(texts.fail);
      return false;
    },
  );

/** One prescription of the basket, and the ways to change it. Each tells the patient how it went. */
export function usePrescriptionActions(prescriptionID = '') {
  const orderIndex = useAppSelector(({ Pharmacy: { basket } }) =>
    findSectionIndexByPrescriptionID(basket.prescriptions, prescriptionID),
  );
  const details = useAppSelector((state) => state.Pharmacy.basket.prescriptions[orderIndex]);
  const doctorName = useAppSelector(({ DoctorPatientsList: { data, doctors } }) => {
    const doctor = doctors[data[getPrescriptionToken(details) ?? '']?.doctor ?? ''];
    return doctor?.displayname || doctor?.name;
  });
  const prescriptionName =
    details?.prescriptionname || (doctorName ? `From ${doctorName}` : `Prescription #${orderIndex + 1}`);

  const [update, isLoading] = useAsyncAction(async ({ payload, snackbarOverride, thenCallback }: Update) => {
    const texts = snackbarOverride ? { ...general, ...snackbarOverride } : textsOf(payload);
    if (await report(BasketService.updatePrescription(prescriptionID, payload), texts)) thenCallback?.();
  });

  const remove = () =>
    report(BasketService.removePrescription(prescriptionID), {
      success: 'Prescription removed',
      fail: 'Could not remove prescription',
    });

  return { details, orderIndex, prescriptionName, isLoading, update, remove };
}

export type PrescriptionActions = ReturnType<typeof usePrescriptionActions>;
