import { toObjectEnum } from '@/core/values';

export const BasketSectionType = {
  MISSING_PRESCRIPTION: 'missingPrescription',
  WITH_PRESCRIPTION: 'withPrescription',
  NONPRESCRIPTION: 'nonprescription',
} as const;

/**
 * Why the patient selects a prescription: to order its medicines, or because items in the basket need a prescription.
 */
export const PharmacySelectorSourceRequests = toObjectEnum(['AttachPrescription', 'MapMissingPrescriptionItems']);

/** Whether the basket and the checkout show subtotals before a pharmacist has priced the order. */
export const SHOULD_SHOW_SUBTOTAL: boolean = false;
