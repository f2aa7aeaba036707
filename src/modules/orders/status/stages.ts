import { Theme } from '@/components/theme/Theme';

import {
  OT_homeservicelabsStatusCodes as atHome,
  OrderPaymentStatuses,
  type OrderStatus,
  statusCodes as s,
} from '../constants';
import { PARTNER_TYPES } from '../partners/constants';
import type { OrderRecord } from '../schemas';

type Stage = 'waiting' | 'pricing' | 'awaitingPayment' | 'inProgress' | 'undelivered' | 'completed' | 'cancelled';

type StatusInfo = {
  stage: Stage;
  /** The current step of the progress indicator. 4 means that the order is finished. */
  step: 0 | 1 | 2 | 3 | 4;
  /** Shown in order lists. For cancelled orders also shown as the reason. */
  label: string;
  colour: string;
};

const { brand, panel } = Theme.Colors;
const { crimson, carrotOrange, mountainGreen, purple, light } = brand;
const yellow = panel.reminder.backgroundColor;

/** For medicine orders. */
const statusInfos: Record<OrderStatus, StatusInfo | undefined> = {
  [s.PENDING]: { stage: 'waiting', step: 0, label: 'Assigning Your Order', colour: light },
  [s.FOR_FOLLOW_UP]: { stage: 'waiting', step: 0, label: 'For Follow-up', colour: carrotOrange },
  [s.PHARMACIST_ASSIGNED]: { stage: 'pricing', step: 0, label: 'Processing', colour: yellow },
  [s.PROCESSING]: { stage: 'pricing', step: 2, label: 'Processing', colour: yellow },
  [s.AWAITING_PAYMENT]: { stage: 'awaitingPayment', step: 1, label: 'Waiting For Payment', colour: crimson },
  [s.CONFIRMED]: { stage: 'inProgress', step: 2, label: 'Confirmed', colour: mountainGreen },
  [s.DELIVERING]: { stage: 'inProgress', step: 3, label: 'Out for Delivery', colour: purple },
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
  // Not shown in any list.
  [s.FAILED_TO_PAY]: undefined,
};

type Order = Pick<OrderRecord, 'status' | 'paymentstatus' | 'ordertype'>;

/**
 * A pharmacist can process a medicine order twice: first to calculate the bill and, after the payment, to prepare the
 * medicines. The second time, the order counts as confirmed.
 */
export function getEffectiveStatus({ status, paymentstatus, ordertype }: Order): number | undefined {
  const isPaid = paymentstatus === OrderPaymentStatuses.paid && ordertype !== PARTNER_TYPES.diagnostics;
  const isProcessing = statusInfos[status as OrderStatus]?.stage === 'pricing';
  return isPaid && isProcessing ? s.CONFIRMED : status;
}

/** Undefined for a status code that this version of the app doesn't know. */
export const getStatusInfo = (order: Order): StatusInfo | undefined =>
  statusInfos[getEffectiveStatus(order) as OrderStatus];

export function isInStage(order: Order, ...stages: Stage[]): boolean {
  const stage = getStatusInfo(order)?.stage;
  return !!stage && stages.includes(stage);
}

export const isAwaitingBill = (order: Order) => isInStage(order, 'waiting', 'pricing');

/** The text colour of the status. */
export function getStatusColour(order: Order) {
  if (checkStatusInCancelledGroup(order.status)) return 'crimson';
  return isInStage(order, 'waiting', 'awaitingPayment', 'undelivered') ? 'orangeColor' : 'greenColor';
}

export type PharmacyOrdersGroup = 'ongoing' | 'completed' | 'cancelled';

/** The tab of the pharmacy's order list, if the order is shown there. */
export function getOrdersGroup(order: Order): PharmacyOrdersGroup | undefined {
  const stage = getStatusInfo(order)?.stage;
  if (!stage || stage === 'completed' || stage === 'cancelled') return stage;
  return 'ongoing';
}

// The next two work for all types of orders and for unknown status codes.

export const checkStatusInCancelledGroup = (status = 0): boolean => status < 0;

export const checkStatusOngoing = (status = 0): boolean => status > 0 && !isInStage({ status }, 'completed');

/** Whether the patient cancelled or didn't respond. After that, there is nothing left to discuss in the order's chat. */
export const isHomeVisitCancelled = (status?: number): boolean =>
  status === atHome.CANCELLED__CHANGEOFMIND || status === atHome.CANCELLED__UNRESPONSIVE;
