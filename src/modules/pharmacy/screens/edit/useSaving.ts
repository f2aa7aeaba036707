import { useContext } from 'react';

import { useModalController } from '@/core/modalStack/contexts';

import { removePrescriptionModal } from '../../prescriptions/RemovePrescriptionModal';
import { Context_EditPrescriptionSection } from './useTempPrescriptionBasket';

/** Saves the copy. Where nothing is left in it, the patient is asked whether the prescription is to go, too. */
export function useSaving() {
  const modals = useModalController();
  const { prescriptionID, takesAllOut, saveTempProductsToBasket, undoAll } = useContext(
    Context_EditPrescriptionSection,
  );
  return () => {
    if (!takesAllOut()) return void saveTempProductsToBasket();
    const onAnswer = (isRemoved: boolean) => isRemoved || undoAll();
    modals.push(removePrescriptionModal, { params: { prescriptionID, onAnswer } });
  };
}
