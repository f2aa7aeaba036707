import type { ExpressStatus, HomeServiceStatus, OrderStatus } from '@/modules/orders/constants';

import { type Kind, states } from './OrderBook.ts';

const names: Record<OrderStatus | HomeServiceStatus | ExpressStatus, string> = {
  1: 'pending',
  2: 'processing',
  3: 'to be followed up',
  4: 'confirmed',
  5: 'out for delivery',
  6: 'done',
  7: 'to be delivered again',
  8: 'awaiting payment',
  9: 'awaiting results',
  10: 'technologist on the way',
  11: 'pharmacist assigned',
  [-1]: 'ended: the patient could not be reached',
  [-2]: 'cancelled after a talk with the patient',
  [-3]: 'ended: outside the area',
  [-4]: 'ended: not delivered',
  [-5]: 'ended: the payment failed',
  [-6]: 'cancelled',
  [-7]: 'ended: out of stock',
  [-8]: 'ended: the patient was not there',
  [-9]: 'ended: the technologist did not come',
  [-10]: 'expired',
  [-11]: 'refunded',
  [-12]: 'ended: not paid',
  [-99]: 'failed',
};

/** One number may mean something else to each kind of order. */
const ownNames: Partial<Record<Kind, Record<number, string>>> = {
  homeservicelabs: { [-2]: 'cancelled', [-10]: 'cancelled, to be refunded' },
  hpexpress: { [-2]: 'cancelled' },
};

export const statusName = (kind: Kind, status: number): string =>
  ownNames[kind]?.[status] ?? names[status as keyof typeof names] ?? String(status);

/** Every state that such an order can be given, by name; the cancelled one first. */
export function statusChoices(kind: Kind): Record<string, number> {
  const { road, aside, cancelled } = states[kind];
  return Object.fromEntries([cancelled, ...road, ...aside].map((status) => [statusName(kind, status), status]));
}
