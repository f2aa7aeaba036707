import { FILECARD_TYPES } from '@/modules/files/kinds';
import type { FormPage } from '@/modules/forms/controller/types';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { FormItem, FormItems, ItemResult } from '@/modules/forms/types';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { ViewerParams } from '@/modules/viewers/types';
import { availableDefaultRedeemables, availableRedeemables } from '@/modules/wallet/programmeCoupons';
import { hasSaxenda } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import { FormFields } from './definition';

/** Which items of a prescription the patient orders. */
export type PartialInfo = {
  /** Whether the patient orders all items. */
  isGetAll: boolean;
  /** Whether the patient also orders items that the coupon does not cover. */
  toIncludeOthers: boolean;
  /** The patient's own list of the items to order. */
  partialText?: string | null;
};

type SelectedFile = ViewerParams & { fileCardType?: string; partialInfo?: Partial<PartialInfo> };

export type Prescription = SelectedFile & { uploadid: string; partialInfo: PartialInfo };

/** The hidden form item whose value is the list of prescriptions. */
export type PrescriptionListItems = { [FormFields.__internalPrescriptionsList]?: CustomItem<Prescription[]> };

export const getPrescriptions = (formItems: PrescriptionListItems) =>
  formItems[FormFields.__internalPrescriptionsList]?.value ?? [];

/** Adds the selected files to the list of prescriptions, without duplicates. */
export function finalValue(
  selectedFiles: (SelectedFile | null | undefined)[],
  prescriptions: Prescription[] = [],
): Prescription[] {
  const isListed = (uploadID: string) => prescriptions.some(({ uploadid }) => uploadid === uploadID);
  const newPrescriptions = selectedFiles.flatMap((file) => {
    if (!file?.uploadid || isListed(file.uploadid)) return [];
    const { isGetAll, toIncludeOthers, partialText } = file.partialInfo ?? {};
    const partialInfo = { isGetAll: isGetAll ?? true, toIncludeOthers: toIncludeOthers ?? true, partialText };
    return { ...file, uploadid: file.uploadid, partialInfo, coupons: availableRedeemables(file.coupons) };
  });
  return [...prescriptions, ...newPrescriptions];
}

/** Returns the files that the patient has selected on another screen. */
export function getSelectedFiles(result: ItemResult): SelectedFile[] {
  const { __selectorSource, __viewerSource, value: selectedFiles, mediaPayload: uploadedFile } = result;
  if (__selectorSource === ScreenNames.ItemSelector && selectedFiles?.length) return selectedFiles;
  if (__viewerSource === ScreenNames.ItemSelector && result.uploadid) return [result as SelectedFile];
  if (__selectorSource !== ScreenNames.MediaChooser || !uploadedFile) return [];
  return [{ title: Language.get('txt327'), fileCardType: FILECARD_TYPES.uploaded, ...uploadedFile }];
}

export function getCouponFlags(prescriptions: Prescription[]) {
  const coupons = prescriptions.flatMap((prescription) => availableDefaultRedeemables(prescription.coupons));
  return { hasDefaultRedeemables: coupons.length > 0, hasSaxenda: hasSaxenda(coupons) };
}

const getPrescriptionInstanceKey = (uploadid: string, index: number) =>
  [FormFields.prescription, uploadid, index].join('/');

export function getUploadIDFromInstance(itemID: string) {
  const [domain, uploadid, index] = itemID.split('/');
  return { domain, uploadid, index };
}

/** Adds a form item for each prescription to the first page of the form. */
export function configurePrescriptionsInstances(formItems: FormItems, pages: readonly FormPage[]) {
  const itemIDs = getPrescriptions(formItems).map(({ uploadid }, index) => getPrescriptionInstanceKey(uploadid, index));
  const itemTemplate = formItems[FormFields.prescription];
  const prescriptionItems = itemIDs.map((id) => ({ ...itemTemplate, id }) as FormItem);
  const prescriptionItemsByID = Object.fromEntries(prescriptionItems.map((item) => [item.id, item]));
  return {
    data: { ...formItems, ...prescriptionItemsByID },
    steps: configurePrescriptionsPageOrder(pages, itemIDs),
  };
}

function configurePrescriptionsPageOrder(pages: readonly FormPage[], prescriptionItemIDs: string[]): FormPage[] {
  const [firstPage, ...otherPages] = pages;
  if (!firstPage) return [];
  return [{ ...firstPage, order: getFirstPageItemIDs(prescriptionItemIDs) }, ...otherPages];
}

function getFirstPageItemIDs([firstPrescriptionItem, ...otherPrescriptionItems]: string[]): string[] {
  const {
    prescriptionHeading,
    __internalPrescriptionsList: hiddenPrescriptionList,
    addorderdefault: addPrescriptionRow,
    addmoreorders: addMorePrescriptionsRow,
    addotheritems: typedMedicines,
    _divider__dash: dashedLine,
    _divider__page: thickLine,
  } = FormFields;
  const firstItems = [prescriptionHeading, hiddenPrescriptionList];
  if (!firstPrescriptionItem) {
    return [...firstItems, addPrescriptionRow, typedMedicines, dashedLine, addMorePrescriptionsRow];
  }
  return [
    ...firstItems,
    firstPrescriptionItem,
    dashedLine,
    typedMedicines,
    // Further prescriptions appear directly above the row with which the patient has added them.
    ...otherPrescriptionItems.flatMap((prescriptionItem) => [thickLine, prescriptionItem]),
    addMorePrescriptionsRow,
  ];
}
