import { Theme } from '@/components/theme/Theme';

import {
  OT_homeservicelabsStatusCodes as atHome,
  OrderPaymentStatuses,
  type OrderStatus,
  statusCodes as s,
} from '../constants';
import { PARTNER_TYPES } from '../partners/constants';
import type { OrderRecord } from '../replies';

/** What comes next, or how it has ended. */
type Stage = 'waiting' | 'pricing' | 'toPay' | 'underWay' | 'undelivered' | 'completed' | 'cancelled';

type Standing = {
  stage: Stage;
  /** How far the row of marks on its page has come; at 4 nothing more happens. */
  step: 0 | 1 | 2 | 3 | 4;
  /** In the lists of orders; of a cancelled one also the reason. */
  label: string;
  colour: string;
};

const { brand, panel } = Theme.Colors;
const { crimson, carrotOrange, mountainGreen, purple, light } = brand;
const yellow = panel.reminder.backgroundColor;

/** How far an order of medicines is with each status. */
const standings: Record<OrderStatus, Standing | undefined> = {
  [s.PENDING]: { stage: 'waiting', step: 0, label: 'Assigning Your Order', colour: light },
  [s.FOR_FOLLOW_UP]: { stage: 'waiting', step: 0, label: 'For Follow-up', colour: carrotOrange },
  [s.PHARMACIST_ASSIGNED]: { stage: 'pricing', step: 0, label: 'Processing', colour: yellow },
  [s.PROCESSING]: { stage: 'pricing', step: 2, label: 'Processing', colour: yellow },
  [s.AWAITING_PAYMENT]: { stage: 'toPay', step: 1, label: 'Waiting For Payment', colour: crimson },
  [s.CONFIRMED]: { stage: 'underWay', step: 2, label: 'Confirmed', colour: mountainGreen },
  [s.DELIVERING]: { stage: 'underWay', step: 3, label: 'Out for Delivery', colour: purple },
  [s.PROC_FAILED_DELIVERY]: { stage: 'undelivered', step: 0, label: 'Delivery Failed', colour: crimson },
  [s.FULFILLED]: { stage: 'completed', step: 4, label: 'Fulfilled', colour: mountainGreen },
  [s.CANCELLED]: { stage: 'cancelled', step: 4, label: 'Cancelled', colour: crimson },
  [s.CONTACT_CANECLLATION]: { stage: 'cancelled', step: 4, label: 'Change of Mind', colour: crimson },
  [s.FAILED_PAYMENT]: { stage: 'cancelled', step: 4, label: 'Failed', colour: crimson },
  [s.FAILED_TO_CONTACT]: { stage: 'cancelled', step: 0, label: 'Unresponsive', colour: crimson },
  [s.AREA_NOT_SERVICEABLE]: { stage: 'cancelled', step: 0, label: 'Failed', colour: crimson },
  [s.FAILED_DELIVERY]: { stage: 'cancelled', step: 0, label: 'Delivery Failed', colour: crimson },
  [s.OUTOFSTOCK]: { stage: 'cancelled', step: 0, label: 'Out of Stock', colour: crimson },
  [s.EXPIRED]: { stage: 'cancelled', step: 0, label: 'Order Expired', colour: crimson },
  [s.FAILED]: { stage: 'cancelled', step: 0, label: '', colour: crimson },
  // In no list of orders.
  [s.FAILED_TO_PAY]: undefined,
};

type Order = Pick<OrderRecord, 'status' | 'paymentstatus' | 'ordertype'>;

/**
 * What an order's status means. A pharmacist may process medicines twice: to work out their bill, and once that is paid,
 * to prepare them.
 */
export function statusOf({ status, paymentstatus, ordertype }: Order): number | undefined {
  const isPaid = paymentstatus === OrderPaymentStatuses.paid && ordertype !== PARTNER_TYPES.diagnostics;
  return isPaid && standings[status as OrderStatus]?.stage === 'pricing' ? s.CONFIRMED : status;
}

/** Nothing for a status that the app doesn't know yet. */
export const standingOf = (order: Order): Standing | undefined => standings[statusOf(order) as OrderStatus];

export function isAt(order: Order, ...stages: Stage[]): boolean {
  const stage = standingOf(order)?.stage;
  return !!stage && stages.includes(stage);
}

/** Until the bill comes. */
export const isBeingPriced = (order: Order) => isAt(order, 'waiting', 'pricing');

/** Of the words that tell the status. */
export function colourOf(order: Order) {
  if (checkStatusInCancelledGroup(order.status)) return 'crimson';
  return isAt(order, 'waiting', 'toPay', 'undelivered') ? 'orangeColor' : 'greenColor';
}

export type PharmacyOrdersGroup = 'ongoing' | 'completed' | 'cancelled';

/** The list in which an order of medicines stands, if any. */
export function groupOf(order: Order): PharmacyOrdersGroup | undefined {
  const stage = standingOf(order)?.stage;
  return stage && (stage === 'completed' || stage === 'cancelled' ? stage : 'ongoing');
}

// These two hold for orders of every kind, and for a status that the app doesn't know yet.

export const checkStatusInCancelledGroup = (status = 0): boolean => status < 0;

export const checkStatusOngoing = (status = 0): boolean => status > 0 && !isAt({ status }, 'completed');

/** For a visit at home: after any other end there may still be something to write about. */
export const isCalledOff = (status?: number): boolean =>
  status === atHome.CANCELLED__CHANGEOFMIND || status === atHome.CANCELLED__UNRESPONSIVE;
