import type { DiscountIDReference } from '@/modules/orders/basket/actions';
import { type AttachParams, ScreenNames } from '@/modules/pharmacy/routeNames';
import type { IdSet } from '@/modules/profiles/slice';
import type { PickedFile } from '@/platform/pictures/pickers.types';

export type ChosenFile = Partial<PickedFile> & { path?: string };
type PreviewParams = AttachParams & { data?: ChosenFile; extension?: string; filesArray?: ChosenFile[] };

export type IDFormParams = {
  idSet?: IdSet;
  idSetId?: string;
  profileId?: string;
  forEditing?: boolean;
  fromAddMore?: boolean;
};

type Selection = { discountIDs?: DiscountIDReference[] };

declare global {
  interface RouteParams {
    [ScreenNames.CheckoutInfo]: Selection | undefined;
    [ScreenNames.PWDSelector]: (Selection & { newDiscountID?: DiscountIDReference }) | undefined;
    [ScreenNames.PWDSCForm]: IDFormParams | undefined;
    [ScreenNames.FileSelectorPreviewScreen]: PreviewParams | undefined;
  }
}
