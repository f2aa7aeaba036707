import { toObjectEnum } from '@/core/values';

export const BasketSectionType = {
  MISSING_PRESCRIPTION: 'missingPrescription',
  WITH_PRESCRIPTION: 'withPrescription',
  NONPRESCRIPTION: 'nonprescription',
} as const;

/** Who asks the pharmacy's file selector for a prescription. */
export const PharmacySelectorSourceRequests = toObjectEnum(['AttachPrescription', 'MapMissingPrescriptionItems']);

/** Whether the basket and the checkout show sums before a pharmacist has priced the order. */
export const SHOULD_SHOW_SUBTOTAL: boolean = false;
