import { toObjectEnum } from '@/core/values';
import { Language } from '@/texts/Language';

/**
 * Tessaline's own services. `didazedizu` and `didazedizu2` are the same pharmacy. Orders from the basket and orders
 * with coupons need `didazedizu2`.
 */
export const VXPartnerCodes = toObjectEnum(['didazedizu', 'didazedizu2', 'vxhomeservicelabs', 'vxhpexpress']);

export const PartnerCodes = { ...toObjectEnum(['variro', 'devudor', 'dirazoruv']), ...VXPartnerCodes };

/** The partner laboratory. */
export const variroPartner = PartnerCodes.variro;

export const defaultPharmacies = {
  VX_PHARMACY: PartnerCodes.didazedizu,
  VX_PHARMACY2: PartnerCodes.didazedizu2,
  ...toObjectEnum(['medex_live', 'devudor', 'variro', 'ssd', 'saxenda']),
};

/** The opening hours of each pharmacy, and the cut-off time for same-day delivery. @vocabulary */
export const pharmacyServiceHoursText = {
  [defaultPharmacies.VX_PHARMACY]: { operations: 'Mon-Fri, 10:00 AM - 7:00 PM', sameday: '5:00 PM' },
  [defaultPharmacies.medex_live]: { operations: Language.get('txt141'), sameday: '2:00 PM' },
};

/** Tessaline's own pharmacy has two partner codes. */
export const isTessalinePharmacy = (partnercode?: string): boolean =>
  partnercode === defaultPharmacies.VX_PHARMACY || partnercode === defaultPharmacies.VX_PHARMACY2;

/** Values by partner code. The back end can send the code of a new partner, for which the app has no value. */
export type ByPartner<Value> = Partial<Record<string, Value>>;

/** Only orders from these partners have a chat. */
export const PartnerCodesConfig: ByPartner<{ canMessage: boolean }> = Object.fromEntries(
  Object.values(VXPartnerCodes).map((partnercode) => [partnercode, { canMessage: true }]),
);

/** The partners that have branches. */
export const partnerCodeMapper: ByPartner<string> = toObjectEnum(['devudor', 'variro']);

export const PARTNER_TYPES = toObjectEnum(['hmo', 'diagnostics', 'medicine', 'hpexpress']);
/** @vocabulary */
export const SERVICE_TYPES = toObjectEnum(['laboratory', 'delivery', 'pickup']);
/** @vocabulary */
export const PROMO_TYPES = toObjectEnum(['sameday', 'callhours']);

export const partnerNames: ByPartner<string> = { medex: 'Med Express', medex_live: 'Med Express' };
