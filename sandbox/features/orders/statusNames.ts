/*
 * Turns numeric order statuses into readable names, and lists the statuses of an order type under
 * those names for the control panel. Both functions share the same lookup, so a name that differs
 * by order type appears the same way in both.
 */
import type { ExpressStatus, HomeServiceStatus, OrderStatus } from '@/modules/orders/constants';

import { type OrderType, statusesByOrderType } from './orderStore.ts';

/**
 * The `Record` type makes the compiler demand a name for each status in the three unions.
 */
const defaultStatusNames: Record<OrderStatus | HomeServiceStatus | ExpressStatus, string> = {
  1: 'pending',
  2: 'processing',
  3: 'needs a follow-up',
  4: 'confirmed',
  5: 'out for delivery',
  6: 'done',
  7: 'to be delivered again',
  8: 'awaiting payment',
  9: 'awaiting results',
  10: 'technologist on the way',
  11: 'pharmacist assigned',
  [-1]: 'ended: patient could not be reached',
  [-2]: 'cancelled after contact with the patient',
  [-3]: 'ended: outside the delivery area',
  [-4]: 'ended: not delivered',
  [-5]: 'ended: payment failed',
  [-6]: 'cancelled',
  [-7]: 'ended: out of stock',
  [-8]: 'ended: patient was not there',
  [-9]: 'ended: technologist did not come',
  [-10]: 'expired',
  [-11]: 'refunded',
  [-12]: 'ended: not paid',
  [-99]: 'failed',
};

/** Names of statuses that have another meaning for some types of orders. */
const specialStatusNames: Partial<Record<OrderType, Record<number, string>>> = {
  homeservicelabs: { [-2]: 'cancelled', [-10]: 'cancelled, to be refunded' },
  hpexpress: { [-2]: 'cancelled' },
};

/**
 * Looks for a name special to the order type, then the default, then uses the number itself. For
 * -2, `hpexpress` gives "cancelled", but `medicine` gives the longer default.
 */
export function getStatusName(orderType: OrderType, status: number): string {
  const specialName = specialStatusNames[orderType]?.[status];
  const defaultName = defaultStatusNames[status as keyof typeof defaultStatusNames];
  return specialName ?? defaultName ?? String(status);
}

/** Returns all statuses of an order type, by name. "Cancelled" is first, because the control panel preselects it. */
export function getStatusesByName(orderType: OrderType): Record<string, number> {
  const { successful, other, cancelled } = statusesByOrderType[orderType];
  const statuses = [cancelled, ...successful, ...other];
  // Names become keys, so the statuses of one type need different names: with equal names, the
  // later status would replace the earlier one.
  return Object.fromEntries(statuses.map((status) => [getStatusName(orderType, status), status]));
}
