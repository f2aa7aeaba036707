import { useNavigation, useRoute } from '@react-navigation/native';

import { useTimer } from '@/core/hooks/useTimer';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryWithTimeout } from '@/core/reading/retry';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { addPrescriptionItems, createPrescriptionFields } from '@/modules/orders/basket/addPrescriptionPharmacyFlow';
import { BasketService } from '@/modules/orders/basket/service';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';
import type { ViewerParams } from '@/modules/viewers/types';

import { showSuccessAfter } from '../../messages';
import { openBasket } from '../../openBasket';
import {
  addItemsToPrescription,
  addPrescriptionFile,
  alreadyInBasketMessage,
  itemsNotMovedMessage,
  removeReplacedPrescription,
} from '../../prescriptions/attaching';
import type { AttachParams } from '../../routeNames';

type SelectedFile = Pick<ViewerParams, 'uploadid' | 'token' | 'coupons'>;

/**
 * Returns the params with which to open the file viewer. The viewer returns the prescription that the patient selects,
 * and this hook adds it to the basket.
 */
export function useAddPrescriptionFromViewer(attachParams: AttachParams, setShowLoading: (isLoading: boolean) => void) {
  const { replace: replacedPrescription, basketItemIDs = [] } = attachParams;
  const navigation = useNavigation();
  const route = useRoute();
  const timer = useTimer();
  const confirm = useConfirm();

  async function closeAndOpenBasket(prescriptionID: string) {
    const isFocused = await waitUntilFocusedOrClosed(route);
    if (!isFocused) return;
    navigation.goBack();
    openBasket(navigation, { prescriptionID });
  }

  /**
   * Returns true if the selected file has the same coupons as the prescription that it replaces, or if the patient
   * accepts the difference.
   */
  async function confirmOtherCoupons(replacedID: string, selectedFile: SelectedFile): Promise<boolean> {
    if (!hasOtherCoupons(replacedID, selectedFile)) return true;
    setShowLoading(false);
    const pressedButton = await confirm({
      heading: 'The selected prescription does not match your current coupons. Do you still want to proceed?',
      primaryActionTitle: 'No, Cancel',
      secondaryActionTitle: 'Yes, Proceed',
    });
    setShowLoading(true);
    return pressedButton === 'SECONDARY';
  }

  async function moveItems(prescriptionID: string, { isNew, successMessage }: MoveOptions) {
    const areAllMoved = await addItemsToPrescription(prescriptionID, basketItemIDs, { isNew });
    await closeAndOpenBasket(prescriptionID);
    if (areAllMoved) showSuccess(successMessage);
    else showError(itemsNotMovedMessage);
  }

  /**
   * Adds the prescribed items to the new prescription. If the items can't be fetched, the prescription stays empty,
   * which means that the patient orders everything in its file.
   */
  async function addPrescribedItems(prescriptionID: string, uploadid = '') {
    const fetchItems = () => BasketService.getPrescriptionBreakdown(uploadid);
    const prescribedItems = await retryWithTimeout(fetchItems).catch(() => []);
    const failedCount = await addPrescriptionItems(prescribedItems, prescriptionID);
    if (replacedPrescription) {
      const [message, showMessage] = await removeReplacedPrescription(replacedPrescription.id);
      await closeAndOpenBasket(prescriptionID);
      // Wait until the basket has the focus, because messages appear on the focused screen.
      setTimeout(() => showMessage(message), 300);
      return;
    }
    await closeAndOpenBasket(prescriptionID);
    // If some items could not be added, the basket lists them, so no message is needed.
    if (failedCount === 0) showSuccessAfter(400, 'Prescription added successfully');
  }

  async function addToBasket(selectedFile: SelectedFile) {
    const { uploadid } = selectedFile;
    const { prescriptions } = store.getState().Pharmacy.basket;
    const existingPrescription = prescriptions.find((prescription) => prescription.uploadid === uploadid);
    const hasItemsToMove = basketItemIDs.length > 0;
    if (existingPrescription && hasItemsToMove) {
      const successMessage = 'Items successfully added to an existing prescription';
      return moveItems(existingPrescription.prescriptionid, { isNew: false, successMessage });
    }
    if (existingPrescription?.items.length) return showError(alreadyInBasketMessage);
    const isConfirmed = !replacedPrescription || (await confirmOtherCoupons(replacedPrescription.id, selectedFile));
    if (!isConfirmed) return;

    const prescriptionID = await addPrescriptionFile(createPrescriptionFields(selectedFile), { refresh: false });
    if (!prescriptionID) return;
    if (!hasItemsToMove) return addPrescribedItems(prescriptionID, uploadid);
    return moveItems(prescriptionID, {
      isNew: true,
      successMessage: 'Items successfully added to the prescription',
    });
  }

  return useReturnTarget<SelectedFile>('Pharmacy/PrescriptionsList', (selectedFile) => {
    setShowLoading(true);
    timer.start(400, () => {
      void addToBasket(selectedFile).finally(() => setShowLoading(false));
    });
  });
}

type MoveOptions = {
  /** False if the prescription was already in the basket. */
  isNew: boolean;
  successMessage: string;
};

function hasOtherCoupons(prescriptionID: string, { coupons = [] }: SelectedFile): boolean {
  const getSortedIDs = (couponList: { couponid?: string }[]) => couponList.map(({ couponid }) => couponid).sort();
  const currentCoupons = store.getState().Pharmacy.coupons[prescriptionID] ?? [];
  return coupons.length > 0 && getSortedIDs(coupons).join() !== getSortedIDs(currentCoupons).join();
}
