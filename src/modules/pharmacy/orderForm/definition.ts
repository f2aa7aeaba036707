import { toObjectEnum } from '@/core/values';
import type { FormPage } from '@/modules/forms/controller/types';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import { ScreenNames } from '@/modules/selectors/routeNames';
import { Language } from '@/texts/Language';

export const FormName = 'MedicineOrders';

export const FormFields = toObjectEnum([
  '_heading__deliveryDetails',
  '_note__fieldsRequired',
  '_note__saxendaCity',
  '_divider__page',
  '_divider__dash',
  'contactperson',
  'mobilenumber',
  'street',
  'city',
  'buildingname',
  'processedby',
  'addotheritems',
  'googlemaplink',
  'scpwdid',
  'discount__sc',
  'discount__pwd',
  'prescriptionHeading',
  'prescription',
  'addorderdefault',
  'addmoreorders',
  '__internalPrescriptionsList',
]);

/** Data that all form items receive. */
export type SharedData = {
  partnersData: PartnerRecord[];
  /** Whether a prescription in the order has an available coupon. */
  hasDefaultRedeemables: boolean;
  /** Whether one of the available coupons belongs to the weight-management programme. */
  hasSaxenda: boolean;
  /** Phones without Google's services can't show maps. */
  hasMaps?: boolean;
};

export const LogEventNames = toObjectEnum(['RxChange']);

/** `configurePrescriptionsInstances` adds an item for each prescription to the first page. */
export const BasePages: readonly FormPage[] = [
  {
    name: Language.get('txt049'),
    gaps: { rowGap: 40 },
    order: [FormFields.addmoreorders, FormFields._divider__dash, FormFields.addotheritems],
  },
  {
    name: 'Discounts',
    gaps: { rowGap: 40 },
    order: [FormFields.scpwdid, FormFields.discount__sc, FormFields.discount__pwd],
  },
  {
    name: Language.get('txt056'),
    order: [
      FormFields._note__fieldsRequired,
      FormFields._heading__deliveryDetails,
      [{ data: [FormFields.contactperson, FormFields.mobilenumber], gap: 10 }],
      FormFields.street,
      FormFields.city,
      FormFields._note__saxendaCity,
      FormFields.googlemaplink,
      FormFields.buildingname,
      FormFields.processedby,
    ],
  },
];

/**
 * The event `RxChange` is logged if a screen in `PrescriptionSelectors` returns a file for a form item in
 * `PrescriptionSources`.
 */
export const PrescriptionSelectors: unknown[] = [ScreenNames.ItemSelector, ScreenNames.MediaChooser];
export const PrescriptionSources: unknown[] = [FormFields.addmoreorders, FormFields.prescription];
