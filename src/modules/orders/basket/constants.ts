import { toObjectEnum } from '@/core/values';

export const BasketSectionType = {
  MISSING_PRESCRIPTION: 'missingPrescription',
  WITH_PRESCRIPTION: 'withPrescription',
  NONPRESCRIPTION: 'nonprescription',
} as const;

/** The screens that open the pharmacy's file selector to get a prescription. */
export const PharmacySelectorSourceRequests = toObjectEnum(['AttachPrescription', 'MapMissingPrescriptionItems']);

/** Whether the basket and the checkout show subtotals before a pharmacist has priced the order. */
export const SHOULD_SHOW_SUBTOTAL: boolean = false;
