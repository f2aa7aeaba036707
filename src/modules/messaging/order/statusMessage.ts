import { type OrderStatus, statusCodes } from '@/modules/orders/constants';

import type { OrderUpdate } from './texts';

/** For some statuses, the type also depends on the payment: see `getStatusMessageType`. */
const messageTypesByStatus = {
  [statusCodes.PENDING]: 'unknown',
  [statusCodes.FOR_FOLLOW_UP]: 'followUp',
  [statusCodes.PHARMACIST_ASSIGNED]: 'pharmacistAssigned',
  [statusCodes.PROCESSING]: 'paid',
  [statusCodes.AWAITING_PAYMENT]: 'paymentRequest',
  [statusCodes.CONFIRMED]: 'paymentRequest',
  [statusCodes.DELIVERING]: 'shipped',
  [statusCodes.PROC_FAILED_DELIVERY]: 'failed',
  [statusCodes.FULFILLED]: 'delivered',
  [statusCodes.CANCELLED]: 'cancelled',
  [statusCodes.CONTACT_CANECLLATION]: 'cancelled',
  [statusCodes.FAILED_TO_CONTACT]: 'cancelled',
  [statusCodes.OUTOFSTOCK]: 'cancelled',
  [statusCodes.EXPIRED]: 'expired',
  [statusCodes.FAILED_TO_PAY]: 'neverPaid',
  [statusCodes.FAILED_PAYMENT]: 'failed',
  [statusCodes.FAILED_DELIVERY]: 'failed',
  [statusCodes.AREA_NOT_SERVICEABLE]: 'failed',
  [statusCodes.FAILED]: 'failed',
} as const satisfies Record<OrderStatus, string>;

export type StatusMessageType = (typeof messageTypesByStatus)[OrderStatus] | 'processing';

/**
 * Returns the type of message that tells the patient about the new status of an order. The chat has a bubble for each
 * type, and the inbox has a text.
 */
export function getStatusMessageType({ orderstatus, paymentstatus }: OrderUpdate): StatusMessageType {
  // In these two cases, the type in `messageTypesByStatus` would contradict the payment status.
  if (orderstatus === statusCodes.PROCESSING && paymentstatus === 'unpaid') return 'processing';
  if (orderstatus === statusCodes.CONFIRMED && paymentstatus === 'paid') return 'paid';
  return messageTypesByStatus[orderstatus as OrderStatus] ?? 'unknown';
}
