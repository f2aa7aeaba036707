import { useContext } from 'react';

import { useModalController } from '@/core/modalStack/contexts';

import { removePrescriptionModal } from '../../prescriptions/RemovePrescriptionModal';
import { Context_EditPrescriptionSection } from './useTempPrescriptionBasket';

/**
 * Returns a function that saves the edited items. If no items are left, a modal asks whether to remove the
 * prescription.
 */
export function useSaveChanges() {
  const modals = useModalController();
  const { prescriptionID, wouldRemoveAllItems, saveTempProductsToBasket, discardChanges } = useContext(
    Context_EditPrescriptionSection,
  );
  return () => {
    if (!wouldRemoveAllItems()) {
      void saveTempProductsToBasket();
      return;
    }
    const handleResponse = (isRemoved: boolean) => {
      // The patient has kept the prescription, so restore its removed items.
      if (!isRemoved) discardChanges();
    };
    modals.push(removePrescriptionModal, { params: { prescriptionID, onClose: handleResponse } });
  };
}
