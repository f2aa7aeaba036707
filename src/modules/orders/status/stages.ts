import { Theme } from '@/components/theme/Theme';

import {
  OT_homeservicelabsStatusCodes as homeVisitStatusCodes,
  OrderPaymentStatuses,
  type OrderStatus,
  statusCodes,
} from '../constants';
import { PARTNER_TYPES } from '../partners/constants';
import type { OrderRecord } from '../schemas';

/**
 * Groups of statuses that the app treats alike. For example, the stage decides whether the patient can cancel the
 * order. Other files check the stage with the functions in this file, usually with `isInStage`.
 */
type Stage = 'waiting' | 'pricing' | 'awaitingPayment' | 'inProgress' | 'undelivered' | 'completed' | 'cancelled';

type StatusInfo = {
  stage: Stage;
  /** The index of the last completed step in `ProgressIndicator`. 4 means that the order is finished. */
  step: 0 | 1 | 2 | 3 | 4;
  /**
   * The name of the status in order lists. For a cancelled order, the order's page also shows this name as the reason.
   */
  label: string;
  /** The background of the label in the pharmacy's order list. For the colour of texts, see `getStatusColour`. */
  colour: string;
};

const { brand, panel } = Theme.Colors;
const { crimson, carrotOrange, mountainGreen, purple, light } = brand;
const yellow = panel.reminder.backgroundColor;

/**
 * How the app shows each status of a medicine order. The order's page gets its texts from `OrderText`, the Services tab
 * its icon from `getOrderStatusIcon`, and the chat and the inbox their messages from `getStatusMessageType`.
 */
const statusInfos: Record<OrderStatus, StatusInfo | undefined> = {
  [statusCodes.PENDING]: { stage: 'waiting', step: 0, label: 'Assigning Your Order', colour: light },
  [statusCodes.FOR_FOLLOW_UP]: { stage: 'waiting', step: 0, label: 'For Follow-up', colour: carrotOrange },
  [statusCodes.PHARMACIST_ASSIGNED]: { stage: 'pricing', step: 0, label: 'Processing', colour: yellow },
  // An unpaid order shows more completed steps here than in the next status, AWAITING_PAYMENT. This is intended.
  [statusCodes.PROCESSING]: { stage: 'pricing', step: 2, label: 'Processing', colour: yellow },
  [statusCodes.AWAITING_PAYMENT]: { stage: 'awaitingPayment', step: 1, label: 'Waiting For Payment', colour: crimson },
  [statusCodes.CONFIRMED]: { stage: 'inProgress', step: 2, label: 'Confirmed', colour: mountainGreen },
  [statusCodes.DELIVERING]: { stage: 'inProgress', step: 3, label: 'Out for Delivery', colour: purple },
  [statusCodes.PROC_FAILED_DELIVERY]: { stage: 'undelivered', step: 0, label: 'Delivery Failed', colour: crimson },
  [statusCodes.FULFILLED]: { stage: 'completed', step: 4, label: 'Fulfilled', colour: mountainGreen },
  [statusCodes.CANCELLED]: { stage: 'cancelled', step: 4, label: 'Cancelled', colour: crimson },
  [statusCodes.CONTACT_CANECLLATION]: { stage: 'cancelled', step: 4, label: 'Change of Mind', colour: crimson },
  [statusCodes.FAILED_PAYMENT]: { stage: 'cancelled', step: 4, label: 'Failed', colour: crimson },
  [statusCodes.FAILED_TO_CONTACT]: { stage: 'cancelled', step: 0, label: 'Unresponsive', colour: crimson },
  [statusCodes.AREA_NOT_SERVICEABLE]: { stage: 'cancelled', step: 0, label: 'Failed', colour: crimson },
  [statusCodes.FAILED_DELIVERY]: { stage: 'cancelled', step: 0, label: 'Delivery Failed', colour: crimson },
  [statusCodes.OUTOFSTOCK]: { stage: 'cancelled', step: 0, label: 'Out of Stock', colour: crimson },
  [statusCodes.EXPIRED]: { stage: 'cancelled', step: 0, label: 'Order Expired', colour: crimson },
  [statusCodes.FAILED]: { stage: 'cancelled', step: 0, label: '', colour: crimson },
  // Orders with this status are not shown in any list.
  [statusCodes.FAILED_TO_PAY]: undefined,
};

type Order = Pick<OrderRecord, 'status' | 'paymentstatus' | 'ordertype'>;

/** Returns the status that the patient sees. A paid medicine order counts as confirmed while it is being processed. */
export function getEffectiveStatus({ status, paymentstatus, ordertype }: Order): number | undefined {
  const isOrderPaid = paymentstatus === OrderPaymentStatuses.paid && ordertype !== PARTNER_TYPES.diagnostics;
  const isProcessing = statusInfos[status as OrderStatus]?.stage === 'pricing';
  return isOrderPaid && isProcessing ? statusCodes.CONFIRMED : status;
}

/** Returns `undefined` if this version of the app doesn't know the status code. */
export const getStatusInfo = (order: Order): StatusInfo | undefined =>
  statusInfos[getEffectiveStatus(order) as OrderStatus];

export function isInStage(order: Order, ...stages: Stage[]): boolean {
  const stage = getStatusInfo(order)?.stage;
  return !!stage && stages.includes(stage);
}

export const isAwaitingBill = (order: Order) => isInStage(order, 'waiting', 'pricing');

/** Returns the `xClass` for the text of the status. */
export function getStatusColour(order: Order) {
  if (checkStatusInCancelledGroup(order.status)) return 'crimson';
  return isInStage(order, 'waiting', 'awaitingPayment', 'undelivered') ? 'orangeColor' : 'greenColor';
}

export type PharmacyOrdersGroup = 'ongoing' | 'completed' | 'cancelled';

/** Returns the tab of the pharmacy's order list that shows the order. Some orders are in none of the tabs. */
export function getOrdersGroup(order: Order): PharmacyOrdersGroup | undefined {
  const stage = getStatusInfo(order)?.stage;
  if (!stage || stage === 'completed' || stage === 'cancelled') return stage;
  return 'ongoing';
}

/** All negative codes mean that the order has failed or was cancelled, even unknown codes. */
export const checkStatusInCancelledGroup = (status = 0): boolean => status < 0;

/** Unknown positive codes count as ongoing. */
export const checkStatusOngoing = (status = 0): boolean => status > 0 && !isInStage({ status }, 'completed');

/** Whether the visit was cancelled for a reason that closes the order's chat. */
export const isHomeVisitCancelled = (status?: number): boolean =>
  status === homeVisitStatusCodes.CANCELLED__CHANGEOFMIND || status === homeVisitStatusCodes.CANCELLED__UNRESPONSIVE;
