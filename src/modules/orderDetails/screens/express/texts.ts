import { withTimezoneNote } from '@/core/dates/philippineTime';
import { getFinalHPBranchName } from '@/modules/labs/branchName';
import { type CancelledStatus, type ExpressStatus, HPEStatusCodes as statusCodes } from '@/modules/orders/constants';
import type { OrderRecord } from '@/modules/orders/schemas';

import { formatVisitPeriod, getBranch } from '../../blocks/expressDetails';

const defaultReason = 'Change of Mind';

const reasons: Record<CancelledStatus<ExpressStatus>, string> = {
  [statusCodes.FAILED_TO_PAY]: 'Failed to Pay',
  [statusCodes.OUTOFSTOCK]: 'Out of Stock',
  [statusCodes.FAILED_PAYMENT]: 'Failed Payment',
  [statusCodes.AREA_NOT_SERVICEABLE]: 'Area not Serviceable',
  [statusCodes.FAILED_TO_CONTACT]: 'Failed to Contact',
  [statusCodes.CANCELLED]: defaultReason,
  [statusCodes.FAILED_DELIVERY]: defaultReason,
  [statusCodes.EXPIRED]: 'Order Expired',
  [statusCodes.REFUNDED]: defaultReason,
  [statusCodes.FAILED]: defaultReason,
};

export const getCancellationReason = (status = 0, storedReason?: string): string =>
  storedReason || reasons[status as keyof typeof reasons] || defaultReason;

export function generateShareText(order: OrderRecord, endorsementCode: string): string {
  const { branchName, address = '' } = getBranch(order);
  const startPattern = 'MMMM DD, YYYY hA';
  const endPattern = 'hA';
  const startAndEnd = formatVisitPeriod(order.timeOfAppointment, startPattern, endPattern);
  return [
    'Your Tessaline booking for Ve-Vuvuziziz Express Branch Visit is confirmed.',
    '',
    `Date: ${withTimezoneNote(startAndEnd.join('-'))}`,
    `Branch: ${getFinalHPBranchName(branchName)}`,
    `Address: ${address}`,
    `Endorsement Code: ${endorsementCode}`,
    '',
    'Please provide the Tessaline endorsement code to Ve-Vuvuziziz personnel at the branch.',
  ].join('\n');
}
