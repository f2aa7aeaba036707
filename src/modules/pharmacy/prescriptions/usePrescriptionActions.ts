import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { findSectionIndexByPrescriptionID } from '@/modules/orders/basket/prices';
import type { BasketPrescription } from '@/modules/orders/basket/schemas';
import { BasketService } from '@/modules/orders/basket/service';

import { showSuccessAfter } from '../messages';
import { getPatientRecordToken } from './files';

type ChangedFields = Omit<BasketPrescription, 'prescriptionid' | 'items'>;
type Messages = { success: string; fail: string };
type Update = {
  payload: ChangedFields;
  snackbarOverride?: Partial<Messages>;
  /** Runs after a successful update. */
  thenCallback?: () => void;
};

const defaultMessages = { success: 'Prescription updated successfully.', fail: 'Prescription update failed.' };

/** Returns the messages for an update of a prescription's instructions (`remarks`) or name. */
export function getUpdateMessages({ remarks, prescriptionname }: ChangedFields): Messages {
  const areInstructionsChanged = remarks != null;
  const isNameChanged = prescriptionname != null;
  const isOnlyNameChanged = isNameChanged && !areInstructionsChanged;
  const areOnlyInstructionsChanged = areInstructionsChanged && !isNameChanged;
  if (isOnlyNameChanged) {
    return { success: 'Prescription renamed successfully', fail: 'Renaming failed, please try again.' };
  }
  if (areOnlyInstructionsChanged) {
    const areInstructionsRemoved = remarks === '';
    return areInstructionsRemoved
      ? { success: 'Order instructions were successfully removed!', fail: 'Failed to remove order instructions' }
      : { success: 'Order instructions were successfully saved!', fail: 'Failed to update order instructions' };
  }
  return defaultMessages;
}

/** Returns whether the request was successful. */
const waitAndShowMessage = (request: Promise<unknown>, messages: Messages): Promise<boolean> =>
  request.then(
    () => {
      showSuccessAfter(1000, messages.success);
      return true;
    },
    () => {
      showError(messages.fail);
      return false;
    },
  );

/** Returns a prescription in the basket, and functions to change it. */
export function usePrescriptionActions(prescriptionID = '') {
  const sectionIndex = useAppSelector(({ Pharmacy: { basket } }) =>
    findSectionIndexByPrescriptionID(basket.prescriptions, prescriptionID),
  );
  const prescription = useAppSelector((state) => state.Pharmacy.basket.prescriptions[sectionIndex]);
  const recordToken = getPatientRecordToken(prescription);
  const doctorName = useAppSelector(({ DoctorPatientsList: { data: patientRecords, doctors } }) => {
    const patientRecord = recordToken ? patientRecords[recordToken] : undefined;
    const doctor = patientRecord && doctors[patientRecord.doctor];
    return doctor?.displayname || doctor?.name;
  });
  const defaultName = doctorName ? `From ${doctorName}` : `Prescription #${sectionIndex + 1}`;
  const prescriptionName = prescription?.prescriptionname || defaultName;

  const [update, isLoading] = useAsyncAction(async ({ payload, snackbarOverride, thenCallback }: Update) => {
    const messages = snackbarOverride ? { ...defaultMessages, ...snackbarOverride } : getUpdateMessages(payload);
    const isUpdated = await waitAndShowMessage(BasketService.updatePrescription(prescriptionID, payload), messages);
    if (isUpdated) thenCallback?.();
  });

  const remove = () => {
    const messages = { success: 'Prescription removed', fail: 'Could not remove prescription' };
    return waitAndShowMessage(BasketService.removePrescription(prescriptionID), messages);
  };

  return { details: prescription, orderIndex: sectionIndex, prescriptionName, isLoading, update, remove };
}

export type PrescriptionActions = ReturnType<typeof usePrescriptionActions>;
