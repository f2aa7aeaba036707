/*
 * Sorts pharmacy orders by status code for lists, pills and status lines. The table `meanings`
 * holds a group and a pill text per status, and two lookup objects are derived from it when the
 * module loads. The pill colour lists and the `waiting` list are kept by hand beside the table, so
 * a new status may need an entry there too.
 */
import { toObjectEnum } from '@/core/values';

import { type OrderStatus, statusCodes as s } from '../constants';

export const PharmacyOrdersGroupTypes = toObjectEnum(['ongoing', 'completed', 'cancelled']);

export type PharmacyOrdersGroup = keyof typeof PharmacyOrdersGroupTypes;

const _KEYS = { CANCELLED: 'Cancelled', FAILED: 'Failed' };

/** An order without a group is in no list. */
const meanings: Record<OrderStatus, [group?: PharmacyOrdersGroup | 'unknown', pillText?: string]> = {
  [s.FAILED]: ['cancelled'],
  [s.FAILED_TO_PAY]: [],
  [s.EXPIRED]: ['cancelled', 'Order Expired'],
  [s.OUTOFSTOCK]: ['cancelled', 'Out of Stock'],
  [s.CANCELLED]: ['cancelled', _KEYS.CANCELLED],
  [s.FAILED_PAYMENT]: ['cancelled', _KEYS.FAILED],
  [s.FAILED_DELIVERY]: ['cancelled', 'Delivery Failed'],
  [s.AREA_NOT_SERVICEABLE]: ['cancelled', _KEYS.FAILED],
  [s.CONTACT_CANECLLATION]: ['cancelled', 'Change of Mind'],
  [s.FAILED_TO_CONTACT]: ['cancelled', 'Unresponsive'],
  [s.PENDING]: ['ongoing', 'Assigning Your Order'],
  [s.PROCESSING]: ['ongoing', 'Processing'],
  [s.FOR_FOLLOW_UP]: ['ongoing', 'For Follow-up'],
  [s.CONFIRMED]: ['ongoing', 'Confirmed'],
  [s.DELIVERING]: ['ongoing', 'Out for Delivery'],
  [s.FULFILLED]: ['completed', 'Fulfilled'],
  [s.PROC_FAILED_DELIVERY]: ['ongoing', 'Delivery Failed'],
  [s.AWAITING_PAYMENT]: ['ongoing', 'Waiting For Payment'],
  [s.PHARMACIST_ASSIGNED]: ['ongoing', 'Processing'],
  [s.ALL]: ['unknown'],
};

type ByStatus<Value> = Partial<Record<number, Value>>;

/**
 * Object keys are strings, but a lookup by number still works because JavaScript converts the
 * number to the same string, also for negative codes. FAILED_TO_PAY has an empty tuple, so its
 * value is `undefined`.
 */
export const PharmacyOrderGrouping: ByStatus<PharmacyOrdersGroup | 'unknown'> = Object.fromEntries(
  Object.entries(meanings).map(([status, [group]]) => [status, group]),
);

export const pillStatusText: ByStatus<string> = Object.fromEntries(
  Object.entries(meanings).map(([status, [, text]]) => [status, text]),
);

/**
 * These lists are independent of the groups above: PROC_FAILED_DELIVERY is coloured as failed
 * although its group is "ongoing".
 */
const CANCELLED: number[] = [s.CANCELLED, s.CONTACT_CANECLLATION, s.EXPIRED];
const FAILED: number[] = [
  s.PROC_FAILED_DELIVERY,
  s.OUTOFSTOCK,
  s.FAILED_DELIVERY,
  s.FAILED_PAYMENT,
  s.FAILED_TO_CONTACT,
  s.AREA_NOT_SERVICEABLE,
];

/** They choose the colour of a status pill. */
export const pillGroups = { CANCELLED, FAILED, _FAILEDGROUP: [...CANCELLED, ...FAILED] };

/**
 * A missing status counts as 0, which is neither cancelled here nor ongoing in
 * `checkStatusOngoing`.
 */
export const checkStatusInCancelledGroup = (status = 0): boolean => status < 0;

/** Whether an order is still on its way. */
export const checkStatusOngoing = (status = 0): boolean => status > 0 && status !== s.FULFILLED;

export const statusKeys = toObjectEnum(['Pending', 'Cancelled', 'Processing']);

/**
 * The element type includes `undefined` so that `includes` accepts an optional status. A missing
 * status isn't in the list and ends up as "Processing".
 */
const waiting: (number | undefined)[] = [s.PROC_FAILED_DELIVERY, s.AWAITING_PAYMENT, s.PENDING, s.FOR_FOLLOW_UP];

/** Chooses the colour of an order's status line. */
export function getStatusKey(status?: number): keyof typeof statusKeys {
  if (checkStatusInCancelledGroup(status)) return statusKeys.Cancelled;
  return waiting.includes(status) ? statusKeys.Pending : statusKeys.Processing;
}
