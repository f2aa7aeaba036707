import { type OrderStatus, statusCodes as s } from '@/modules/orders/constants';
import { statusOf } from '@/modules/orders/status/stages';

import type { Payment } from './texts';

const messages = {
  [s.PENDING]: 'unknown',
  [s.FOR_FOLLOW_UP]: 'followUp',
  [s.PHARMACIST_ASSIGNED]: 'assigned',
  [s.PROCESSING]: 'processed',
  [s.AWAITING_PAYMENT]: 'payment',
  [s.CONFIRMED]: 'payment',
  [s.DELIVERING]: 'shipped',
  [s.PROC_FAILED_DELIVERY]: 'failed',
  [s.FULFILLED]: 'delivered',
  [s.CANCELLED]: 'cancelled',
  [s.CONTACT_CANECLLATION]: 'cancelled',
  [s.FAILED_TO_CONTACT]: 'cancelled',
  [s.OUTOFSTOCK]: 'cancelled',
  [s.EXPIRED]: 'expired',
  [s.FAILED_TO_PAY]: 'neverPaid',
  [s.FAILED_PAYMENT]: 'failed',
  [s.FAILED_DELIVERY]: 'failed',
  [s.AREA_NOT_SERVICEABLE]: 'failed',
  [s.FAILED]: 'failed',
} as const satisfies Record<OrderStatus, string>;

export type StatusMessage = (typeof messages)[OrderStatus] | 'paid';

/** Which message tells of an order's new status: the chat has a bubble for each, the inbox a line. */
export function statusMessageOf({ orderstatus, paymentstatus }: Payment): StatusMessage {
  const message = messages[orderstatus as OrderStatus] ?? 'unknown';
  // An order that was confirmed by its payment doesn't ask for that again. A pharmacist says hello at any time.
  const isPaid = paymentstatus === 'paid' && statusOf({ status: orderstatus, paymentstatus }) === s.CONFIRMED;
  return isPaid && message !== 'assigned' ? 'paid' : message;
}
