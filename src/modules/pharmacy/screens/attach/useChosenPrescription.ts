/*
 * Carries a file picked in the viewer through to an updated basket. The callback given to
 * `useSelectorResult` turns loading on and, after a 400 ms timer, runs `add`, which looks up the
 * file's `uploadid` in the stored basket. From there, waiting basket items are moved into the
 * known or newly added prescription, or a new prescription is filled from its breakdown. Both ways
 * pass through `leaveForBasket` before their closing message. The `finally` after `add` clears the
 * loading state on every outcome, including early returns.
 */
import { useNavigation, useRoute } from '@react-navigation/native';

import { useTimer } from '@/core/hooks/useTimer';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { retryWithTimeout } from '@/core/reading/retry';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { addPrescriptionItems, createPrescriptionFields } from '@/modules/orders/basket/addPrescriptionPharmacyFlow';
import { BasketService } from '@/modules/orders/basket/service';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';
import type { ViewerParams } from '@/modules/viewers/types';

import { tellSuccessAfter } from '../../messages';
import { openBasket } from '../../openBasket';
import {
  addFile,
  addItemsToPrescription,
  alreadyThere,
  itemsNotMovedMessage,
  removeReplaced,
} from '../../prescriptions/attaching';
import type { AttachParams } from '../../routeNames';

type Chosen = Pick<ViewerParams, 'uploadid' | 'token' | 'coupons'>;

/** Puts the document that the viewer hands back into the basket. Gives what the viewer has to be opened with. */
export function useChosenPrescription(purpose: AttachParams, setShowLoading: (isShown: boolean) => void) {
  const { replace, basketItemIDs = [] } = purpose;
  const navigation = useNavigation();
  const route = useRoute();
  const timer = useTimer();
  const ask = useConfirm();

  async function leaveForBasket(prescriptionID: string) {
    // A falsy result skips both going back and opening the basket. The callers aren't told, so
    // their closing message still follows.
    if (!(await waitForFocus(route))) return;
    navigation.goBack();
    openBasket(navigation, { prescriptionID });
  }

  async function agreesToCoupons(replacedID: string, chosen: Chosen) {
    if (!hasOtherCoupons(replacedID, chosen)) return true;
    // Loading is hidden while the question is open and shown again afterwards, because `add` still
    // has work to do. Any answer other than 'SECONDARY' ends the add before a file is created.
    setShowLoading(false);
    const answer = await ask({
      heading: 'The selected prescription does not match your current coupons. Do you still want to proceed?',
      primaryActionTitle: 'No, Cancel',
      secondaryActionTitle: 'Yes, Proceed',
    });
    setShowLoading(true);
    return answer === 'SECONDARY';
  }

  async function moveWaiting(prescriptionID: string, success: string, isNew?: boolean) {
    const isDone = await addItemsToPrescription(prescriptionID, basketItemIDs, isNew);
    await leaveForBasket(prescriptionID);
    if (isDone) showSuccess(success);
    else showError(itemsNotMovedMessage);
  }

  /** Without a breakdown, which gets a few seconds to come, the whole file is ordered. */
  async function fill(prescriptionID: string, uploadid = '') {
    const read = () => BasketService.getPrescriptionBreakdown(uploadid);
    const lines = await retryWithTimeout(read).catch(() => []);
    const failed = await addPrescriptionItems(lines, prescriptionID);
    if (replace) {
      // The old prescription goes only after the new one exists and its items have been tried. If
      // `addFile` gives no ID, `add` stops earlier and the old one stays.
      const [message, tell] = await removeReplaced(replace.id);
      await leaveForBasket(prescriptionID);
      return void setTimeout(() => tell(message), 300);
    }
    await leaveForBasket(prescriptionID);
    // The basket names those that are missing.
    if (!failed) tellSuccessAfter(400, 'Prescription added successfully');
  }

  async function add(chosen: Chosen) {
    const hasWaiting = basketItemIDs.length > 0;
    const known = store.getState().Pharmacy.basket.prescriptions.find(({ uploadid }) => uploadid === chosen.uploadid);
    // Waiting items are checked first, because a known prescription that already has items can
    // still take them. With 3 waiting IDs it goes to `moveWaiting`; with none, a known
    // prescription with 2 items ends in the `alreadyThere` error.
    if (known && hasWaiting)
      return moveWaiting(known.prescriptionid, 'Items successfully added to an existing prescription');
    if (known?.items.length) return showError(alreadyThere);
    if (replace && !(await agreesToCoupons(replace.id, chosen))) return;

    const id = await addFile(createPrescriptionFields(chosen), { refresh: false });
    if (!id) return;
    if (hasWaiting) return moveWaiting(id, 'Items successfully added to the prescription', true);
    return fill(id, chosen.uploadid);
  }

  return useSelectorResult<Chosen>('Pharmacy/PrescriptionsList', (chosen) => {
    setShowLoading(true);
    timer.start(400, () => {
      void add(chosen).finally(() => setShowLoading(false));
    });
  });
}

function hasOtherCoupons(prescriptionID: string, { coupons = [] }: Chosen): boolean {
  // Sorting makes the order irrelevant: B, A and A, B both join to "A,B". `map` returns a new
  // array, so the sort leaves the list in the store untouched.
  const ids = (list: { couponid?: string }[]) => list.map(({ couponid }) => couponid).sort();
  const held = store.getState().Pharmacy.coupons[prescriptionID] ?? [];
  return coupons.length > 0 && ids(coupons).join() !== ids(held).join();
}
