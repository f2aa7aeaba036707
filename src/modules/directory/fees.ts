import { formatMoney } from '@/core/money';
import type { Clinic } from '@/modules/queueTokens/types';

const feeFields = [
  'PhysicalNewPxBookingFee',
  'PhysicalOldPxBookingFee',
  'PhysicalSeniorBookingFee',
  'PhysicalPwdBookingFee',
  'OnlineNewPxBookingFee',
  'OnlineOldPxBookingFee',
  'OnlineSeniorBookingFee',
  'OnlinePwdBookingFee',
] as const;

/** Formats the range of a clinic's consultation fees, such as "₱500.00 - 1,500.00". Returns '' if there are no fees. */
export function formatFeeRange(clinic: Pick<Clinic, (typeof feeFields)[number]>): string {
  // Skip missing fees and fees of 0.
  const fees = feeFields.flatMap((field) => clinic[field] || []);
  if (!fees.length) return '';
  const lowestFee = Math.min(...fees);
  const highestFee = Math.max(...fees);
  if (lowestFee === highestFee) return formatMoney(lowestFee);
  return `${formatMoney(lowestFee)} - ${formatMoney(highestFee, '')}`;
}
