import type { ResultRequest } from '@/core/navigation/returnResult';
import type { BasketSectionType, PharmacySelectorSourceRequests } from '@/modules/orders/basket/constants';
import type { BasketItem } from '@/modules/orders/basket/schemas';
import { PharmacyScreenNames } from '@/modules/orders/routeNames';
import type { ViewerParams } from '@/modules/viewers/types';

export const ScreenNames = {
  ...PharmacyScreenNames,
  TestScreen: 'PharmacyModal__TestScreen',
  CatalogSearch: 'Pharmacy/CatalogSearch',
  EditPrescriptionSection: 'Pharmacy/EditPrescriptionSection',
  Transactions: 'Pharmacy/Transactions',
  FileSelector: 'Pharmacy/FileSelector',
  ViewPrescription: 'Pharmacy/ViewPrescription',
  MissingPrescriptionSelector: 'Pharmacy/MissingPrescriptionSelector',
  OrderScreen: 'Pharmacy/OrderScreen',
  CheckoutInfo: 'Pharmacy/CheckoutInfo',
  FileSelectorPreviewScreen: 'Pharmacy/FileSelectorPreviewScreen',
  PWDSCForm: 'Pharmacy/PWDSCForm',
  PWDSelector: 'Pharmacy/PWDSelector',
} as const;

export const ModalNames = {
  ReorderWithBasketItems: 'Modal__PharmacyReorderWithBasketItems',
  PrescriptionOrderOptions: 'Modal__PharmacyPrescriptionOrderOptions',
  EditNonPrescription: 'Modal__PharmacyEditNonPrescription',
  RemoveProduct: 'Modal__PharmacyRemoveProductModal',
  PharmacistAssigned: 'Modal__PharmacyPharmacistAssigned',
  UnavailableItems: 'Modal__PharmacistUnavailableItems',
  OrderInstructions: 'Modal__OrderInstructions',
} as const;

/** The screens in the bottom sheet of `EditPrescriptionSection`. */
export const SheetScreenNames = {
  ItemsToOrder: 'PharmacyBottomSheet/ItemsToOrder',
  SearchCatalog: 'PharmacyBottomSheet/SearchCatalog',
  OrderInstructions: 'PharmacyBottomSheet/OrderInstructions',
} as const;

export type SheetScreenName = (typeof SheetScreenNames)[keyof typeof SheetScreenNames];

/** The params of the screens for one prescription in the basket. */
export type SectionParams = {
  prescriptionID: string;
  sectionType?: typeof BasketSectionType.WITH_PRESCRIPTION;
  sectionIndex?: number;
  uploadid?: string;
  docid?: string;
  remarks?: string;
};

/**
 * What to do with the prescription file that the patient selects. By default, the file becomes a new prescription in
 * the basket.
 */
export type AttachParams = {
  __sourceRequest?: keyof typeof PharmacySelectorSourceRequests;
  /** The basket items to move to the new prescription. */
  basketItemIDs?: string[];
  /** The prescription in the basket that the selected file replaces. */
  replace?: { id: string; uploadid?: string };
};

export type AddressEntryParams = ResultRequest & {
  type?: 'create' | 'edit';
  serviceType?: 'pharmacy' | 'homeservice';
  entryID?: string;
};

export type PharmacistParams = { firstName?: string; orderid?: string; pharmacistInfo?: { name?: string } };

declare global {
  interface FormParams {
    /** `item` and `quantity` contain the names and quantities of the prefilled medicines, in the same order. */
    MedicineOrders: { prescriptionDetails?: ViewerParams; item?: string | string[]; quantity?: string | string[] };
  }

  interface RouteParams {
    [ScreenNames.PharmacyLanding]: undefined;
    [ScreenNames.TestScreen]: undefined;
    [ScreenNames.Basket]:
      | {
          snackbar?: { type: string; message: string };
          /** The basket scrolls to this prescription. */
          prescriptionID?: string;
        }
      | undefined;
    [ScreenNames.CatalogSearch]: { searchTerm?: string; fromSearch?: boolean; subcategory?: string } | undefined;
    [ScreenNames.EditPrescriptionSection]: SectionParams & { targetBottomSheet?: SheetScreenName };
    [ScreenNames.ViewPrescription]: SectionParams;
    [ScreenNames.MissingPrescriptionSelector]: { products?: BasketItem[] } | undefined;
    [ScreenNames.OrderScreen]:
      | { orderid?: string; selectedToken?: string; __fromSuccessfulOrder?: boolean }
      | undefined;
    [ScreenNames.Transactions]: { selectedTab?: string } | undefined;
    [ScreenNames.FileSelector]: (AttachParams & { selectedTab?: 'select' | 'upload' }) | undefined;
    /** This screen returns the edited entry, or an array that contains the new entry. */
    AddressBookEntry: AddressEntryParams | undefined;

    [ModalNames.ReorderWithBasketItems]: undefined;
    [ModalNames.PrescriptionOrderOptions]: SectionParams;
    [ModalNames.EditNonPrescription]: { basketItems?: BasketItem[] } | undefined;
    [ModalNames.RemoveProduct]: {
      product: { productImage?: string | null; title: string; subtitle?: string; maxprice?: number };
      productIndex: number;
      prevRoute: { name: string };
      responseKey: string;
    };
    [ModalNames.PharmacistAssigned]: PharmacistParams;
    [ModalNames.UnavailableItems]: PharmacistParams & { unavailableItems?: string[] };
    [ModalNames.OrderInstructions]: { prescriptionID: string; instructions?: string; sectionIndex?: number };

    [SheetScreenNames.ItemsToOrder]: undefined;
    [SheetScreenNames.SearchCatalog]: undefined;
    [SheetScreenNames.OrderInstructions]: undefined;
  }
}
