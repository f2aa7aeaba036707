import { tellError, tellSuccess } from '@/core/snackbar/tell';
import { BasketService } from '@/modules/orders/basket/service';

type Outcome = [message: string, tell: typeof tellSuccess];

/**
 * Another paper brings what it says itself, so the old one goes with its lines and instructions. The new one is there
 * before: a failure leaves both in sight. Gives what to tell once the basket is in front.
 */
export const removeReplaced = (prescriptionID: string): Promise<Outcome> =>
  BasketService.removePrescription(prescriptionID).then(
    () => ['Prescription successfully replaced', tellSuccess],
    () => ['Could not remove prescription', tellError],
  );
