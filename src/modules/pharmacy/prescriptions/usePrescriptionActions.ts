import { useOnePress } from '@/core/hooks/useOnePress';
import { tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { findSectionIndexByPrescriptionID } from '@/modules/orders/basket/prices';
import type { BasketPrescription } from '@/modules/orders/basket/replies';
import { BasketService } from '@/modules/orders/basket/service';

import { tellSuccessAfter } from '../messages';
import { tokenOf } from './files';

type Change = Omit<BasketPrescription, 'prescriptionid' | 'items'>;
type Texts = { success: string; fail: string };
type Callbacks = { thenCallback?: () => void; catchCallback?: () => void };
type Update = Callbacks & { payload: Change; snackbarOverride?: Partial<Texts> };

const general = { success: 'Prescription updated successfully.', fail: 'Prescription update failed.' };

export function textsOf({ remarks, prescriptionname }: Change): Texts {
  if ((remarks == null) === (prescriptionname == null)) return general;
  if (remarks == null)
    return { success: 'Prescription renamed successfully', fail: 'Renaming failed, please try again.' };
  return remarks
    ? { success: 'Order instructions were successfully saved!', fail: 'Failed to update order instructions' }
    : { success: 'Order instructions were successfully removed!', fail: 'Failed to remove order instructions' };
}

const report = (call: Promise<unknown>, texts: Texts, callbacks: Callbacks) =>
  call.then(
    () => {
      callbacks.thenCallback?.();
      tellSuccessAfter(1000, texts.success);
    },
    () => {
      tellError(texts.fail);
      callbacks.catchCallback?.();
    },
  );

/** One prescription of the basket, and the ways to change it. Each tells the patient how it went. */
export function usePrescriptionActions(prescriptionID = '') {
  const orderIndex = useAppSelector(({ Pharmacy: { basket } }) =>
    findSectionIndexByPrescriptionID(basket.prescriptions, prescriptionID),
  );
  const details = useAppSelector((state) => state.Pharmacy.basket.prescriptions[orderIndex]);
  const doctorName = useAppSelector(({ DoctorPatientsList: { data, doctors } }) => {
    const doctor = doctors[data[tokenOf(details) ?? '']?.doctor ?? ''];
    return doctor?.displayname || doctor?.name;
  });
  const prescriptionName =
    details?.prescriptionname || (doctorName ? `From ${doctorName}` : `Prescription #${orderIndex + 1}`);

  const [update, isLoading] = useOnePress(({ payload, snackbarOverride, ...callbacks }: Update) => {
    const texts = snackbarOverride ? { ...general, ...snackbarOverride } : textsOf(payload);
    return report(BasketService.updatePrescription(prescriptionID, payload), texts, callbacks);
  });

  const remove = (callbacks: Callbacks = {}) =>
    report(
      BasketService.removePrescription(prescriptionID).then(() =>
        store.dispatch(Pharmacy.removeCoupon({ prescriptionID })),
      ),
      { success: 'Prescription removed', fail: 'Could not remove prescription' },
      callbacks,
    );

  return { details, orderIndex, prescriptionName, isLoading, update, remove };
}

export type PrescriptionActions = ReturnType<typeof usePrescriptionActions>;
