import { withTimezoneNote } from '@/core/dates/philippineTime';
import { getFinalHPBranchName } from '@/modules/labs/branchName';
import { type CancelledStatus, type ExpressStatus, HPEStatusCodes as s } from '@/modules/orders/constants';
import type { OrderRecord } from '@/modules/orders/schemas';

import { branchOf, visitHour } from '../../blocks/expressDetails';

const changeOfMind = 'Change of Mind';

const reasons: Record<CancelledStatus<ExpressStatus>, string> = {
  [s.FAILED_TO_PAY]: 'Failed to Pay',
  [s.OUTOFSTOCK]: 'Out of Stock',
  [s.FAILED_PAYMENT]: 'Failed Payment',
  [s.AREA_NOT_SERVICEABLE]: 'Area not Serviceable',
  [s.FAILED_TO_CONTACT]: 'Failed to Contact',
  [s.CANCELLED]: changeOfMind,
  [s.FAILED_DELIVERY]: changeOfMind,
  [s.EXPIRED]: 'Order Expired',
  [s.REFUNDED]: changeOfMind,
  [s.FAILED]: changeOfMind,
};

export const getCancellationReason = (status = 0, stored?: string): string =>
  stored || reasons[status as keyof typeof reasons] || changeOfMind;

export function generateShareText(order: OrderRecord, code: string): string {
  const { branchName, address = '' } = branchOf(order);
  return [
    'Your Tessaline booking for Ve-Vuvuziziz Express Branch Visit is confirmed.',
    '',
    `Date: ${withTimezoneNote(visitHour(order.timeOfAppointment, 'MMMM DD, YYYY hA', 'hA').join('-'))}`,
    `Branch: ${getFinalHPBranchName(branchName)}`,
    `Address: ${address}`,
    `Endorsement Code: ${code}`,
    '',
    'Please provide the Tessaline endorsement code to Ve-Vuvuziziz personnel at the branch.',
  ].join('\n');
}
