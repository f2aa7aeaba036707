import { type OrderStatus, statusCodes as s } from '@/modules/orders/constants';

import type { Payment } from './texts';

const messages = {
  [s.PENDING]: 'unknown',
  [s.FOR_FOLLOW_UP]: 'followUp',
  [s.PHARMACIST_ASSIGNED]: 'assigned',
  [s.PROCESSING]: 'paid',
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

export type StatusMessageType = (typeof messages)[OrderStatus] | 'processed';

/** Which message tells of an order's new status: the chat has a bubble for each, the inbox a line. */
export function getStatusMessageType({ orderstatus: status, paymentstatus }: Payment): StatusMessageType {
  // The pharmacist may also be at work on an order before its bill.
  if (status === s.PROCESSING && paymentstatus === 'unpaid') return 'processed';
  // An order that was confirmed by its payment doesn't ask for that again.
  if (status === s.CONFIRMED && paymentstatus === 'paid') return 'paid';
  return messages[status as OrderStatus] ?? 'unknown';
}
