import { toObjectEnum } from '@/core/values';
import type { FormPage } from '@/modules/forms/host/types';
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

const F = FormFields;

/** What every item knows of the order. */
export type SharedData = {
  partnersData: PartnerRecord[];
  /** A listed prescription has a programme's coupon that can be used now. */
  hasDefaultRedeemables: boolean;
  hasSaxenda: boolean;
  /** Without Google's services a phone shows no map. */
  hasMaps?: boolean;
};

export const LogEventNames = toObjectEnum(['RxChange']);

/** The order of the first page follows the prescriptions. */
export const BasePages: readonly FormPage[] = [
  { name: Language.get('txt049'), gaps: { rowGap: 40 }, order: [F.addmoreorders, F._divider__dash, F.addotheritems] },
  { name: 'Discounts', gaps: { rowGap: 40 }, order: [F.scpwdid, F.discount__sc, F.discount__pwd] },
  {
    name: Language.get('txt056'),
    order: [
      F._note__fieldsRequired,
      F._heading__deliveryDetails,
      [{ data: [F.contactperson, F.mobilenumber], gap: 10 }],
      F.street,
      F.city,
      F._note__saxendaCity,
      F.googlemaplink,
      F.buildingname,
      F.processedby,
    ],
  },
];

/** A prescription that one of these selectors answers to one of these items counts as a change. */
export const PrescriptionSelectors: unknown[] = [ScreenNames.ItemSelector, ScreenNames.MediaChooser];
export const PrescriptionSources: unknown[] = [F.addmoreorders, F.prescription];
