import { FILECARD_TYPES } from '@/modules/files/kinds';
import type { FormPage } from '@/modules/forms/host/types';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { FormItem, FormItems, ItemResult } from '@/modules/forms/types';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { ViewerParams } from '@/modules/viewers/types';
import { availableDefaultRedeemables, availableRedeemables } from '@/modules/wallet/coupons';
import { hasSaxenda } from '@/modules/wallet/programmes/programmeChecks';
import { Language } from '@/texts/Language';

import { FormFields as F } from './definition';

/** Which of a prescription's items the patient wants. */
export type PartialInfo = {
  isGetAll: boolean;
  /** Beside those that its coupon covers. */
  toIncludeOthers: boolean;
  partialText?: string | null;
};

type Chosen = ViewerParams & { fileCardType?: string; partialInfo?: Partial<PartialInfo> };

export type Prescription = Chosen & { uploadid: string; partialInfo: PartialInfo };

/** The item that holds the list. */
export type PrescriptionListItems = { [F.__internalPrescriptionsList]?: CustomItem<Prescription[]> };

export const getPrescriptions = (data: PrescriptionListItems) => data[F.__internalPrescriptionsList]?.value ?? [];

/** The list, and behind it those of the chosen files that it doesn't have yet. */
export function finalValue(chosen: (Chosen | null | undefined)[], listed: Prescription[] = []): Prescription[] {
  const added = chosen.flatMap((file) => {
    if (!file?.uploadid || listed.some(({ uploadid }) => uploadid === file.uploadid)) return [];
    const { isGetAll, toIncludeOthers, partialText } = file.partialInfo ?? {};
    const partialInfo = { isGetAll: isGetAll ?? true, toIncludeOthers: toIncludeOthers ?? true, partialText };
    return { ...file, uploadid: file.uploadid, partialInfo, coupons: availableRedeemables(file.coupons) };
  });
  return [...listed, ...added];
}

/** The files in an answer of the selector, of the viewer that it opened, or of the upload that it offers. */
export function getSelectedFiles(answer: ItemResult): Chosen[] {
  const { __selectorSource, __viewerSource, value, mediaPayload } = answer;
  if (__selectorSource === ScreenNames.ItemSelector && value?.length) return value;
  if (__viewerSource === ScreenNames.ItemSelector && answer.uploadid) return [answer as Chosen];
  if (__selectorSource !== ScreenNames.MediaChooser || !mediaPayload) return [];
  return [{ title: Language.get('txt327'), fileCardType: FILECARD_TYPES.uploaded, ...mediaPayload }];
}

export function getCouponFlags(list: Prescription[]) {
  const coupons = list.flatMap((entry) => availableDefaultRedeemables(entry.coupons));
  return { hasDefaultRedeemables: coupons.length > 0, hasSaxenda: hasSaxenda(coupons) };
}

const getPrescriptionInstanceKey = (uploadid: string, index: number) => [F.prescription, uploadid, index].join('/');

export function getUploadIDFromInstance(id: string) {
  const [domain, uploadid, index] = id.split('/');
  return { domain, uploadid, index };
}

/** Gives each listed prescription an item, and its place on the first page. */
export function configurePrescriptionsInstances(data: FormItems, steps: readonly FormPage[]) {
  const ids = getPrescriptions(data).map(({ uploadid }, index) => getPrescriptionInstanceKey(uploadid, index));
  const instances = ids.map((id) => [id, { ...data[F.prescription], id } as FormItem] as const);
  return { data: { ...data, ...Object.fromEntries(instances) }, steps: configurePrescriptionsPageOrder(steps, ids) };
}

function configurePrescriptionsPageOrder(steps: readonly FormPage[], [first, ...further]: string[]): FormPage[] {
  const middle = first
    ? [first, F._divider__dash, F.addotheritems, ...further.flatMap((id) => [F._divider__page, id])]
    : [F.addorderdefault, F.addotheritems, F._divider__dash];
  const order = [F.prescriptionHeading, F.__internalPrescriptionsList, ...middle, F.addmoreorders];
  return steps.map((page, place) => (place ? page : { ...page, order }));
}
