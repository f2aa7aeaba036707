import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { type AttachParams, ScreenNames } from '@/modules/pharmacy/routeNames';
import type { IDSet } from '@/modules/profiles/slice';
import type { PickedFile } from '@/platform/pictures/pickers.types';

export type ChosenFile = Partial<PickedFile> & { path?: string };

type PreviewParams = AttachParams & {
  /** The selected file, if there is no `filesArray`. */
  data?: ChosenFile;
  /** The extension of `data`. */
  extension?: string;
  filesArray?: ChosenFile[];
};

/** Without `idSetId`, the form adds a new discount ID card. */
export type IDFormParams = {
  idSet?: IDSet;
  idSetId?: string;
  profileId?: string;
  /** Whether the patient edits a card from the list of discount ID cards. */
  forEditing?: boolean;
  /** Whether the patient has pressed "Add More" in the list of discount ID cards. */
  fromAddMore?: boolean;
};

type DiscountIDParams = { discountIDs?: DiscountIDReference[] };

declare global {
  interface RouteParams {
    [ScreenNames.CheckoutInfo]: DiscountIDParams | undefined;
    [ScreenNames.PWDSelector]: (DiscountIDParams & { newDiscountID?: DiscountIDReference }) | undefined;
    [ScreenNames.PWDSCForm]: IDFormParams | undefined;
    [ScreenNames.FileSelectorPreviewScreen]: PreviewParams | undefined;
  }
}
