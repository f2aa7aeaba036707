/*
 * Simulates the partner's side of an order through control endpoints and the buttons of an
 * "Orders" section. Handlers look the order up first, check that the action fits its type and
 * status, change the stored order in place and answer with its serialized form. Status changes go
 * through one helper, so that a laboratory result is added where one is due before the order
 * service updates prices, bill, survey and chat. The buttons post to the same endpoints and are
 * offered under largely the same conditions that the handlers check again.
 */
import type { Context } from 'hono';

import type { Button } from '../../control/Control.ts';
import { httpError } from '../../errorResponses.ts';
import { dayToISO, formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody, parseChanges } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { orderDocumentFeature } from './orderDocuments.ts';
import { orderServiceFeature } from './orderServices.ts';
import {
  isBeingPacked,
  isBeingPriced,
  isOpen,
  type Order,
  type OrderType,
  orderStatus,
  statusesByOrderType,
} from './orderStore.ts';
import { partnerChatFeature } from './partnerChat.ts';
import { getOrderItems, matchProducts } from './prices.ts';
import { getStatusesByName, getStatusName } from './statusNames.ts';

const orderTypeNames: Record<OrderType, string> = {
  medicine: 'Medicines',
  diagnostics: 'Lab request',
  homeservicelabs: 'Tests at home',
  hpexpress: 'Express booking',
};

/**
 * `serializeOrder` spreads the stored order last, so a `paymentlink`, `deliverylink` or
 * `hpEndorsementId` that is set here replaces the one it would otherwise compute.
 */
const changeableFields = [
  'amount',
  'paymenttype',
  'paymentstatus',
  'paymentlink',
  'deliverylink',
  'surveyinfo',
  'hpEndorsementId',
];

/**
 * Consulted only for a status that is not in the `successful` list of the order's type. A status
 * missing from both has no next status.
 */
const nextStatusAfterUnusualStatus: Partial<Record<number, number>> = {
  [orderStatus.processing]: orderStatus.confirmed,
  [orderStatus.needsFollowUp]: orderStatus.confirmed,
  [orderStatus.toBeDeliveredAgain]: orderStatus.delivering,
};

const timeSlotHours = 2;

/** Returns the status that comes next if nothing goes wrong, or undefined after the last status. */
function getNextStatus(order: Order): number | undefined {
  // Checked before the list lookup, so an order that is being packed goes straight to delivery,
  // whatever follows its current status in `successful`.
  if (isBeingPacked(order)) return orderStatus.delivering;
  const { successful } = statusesByOrderType[order.ordertype];
  const statusIndex = successful.indexOf(order.status);
  const isUsualStatus = statusIndex >= 0;
  // For the last status the index points past the end of the list, which gives undefined.
  return isUsualStatus ? successful[statusIndex + 1] : nextStatusAfterUnusualStatus[order.status];
}

/** Adds the /control endpoints with which tests and developers act as the pharmacy or the laboratory. */
export function orderControlFeature(sandbox: Sandbox) {
  const { changeStatus, orderStore, serializeOrder } = sandbox.getFeature(orderServiceFeature);
  const { addResultOfOrder } = sandbox.getFeature(orderDocumentFeature);
  const { sendBookingDetails, sendUnavailableItems } = sandbox.getFeature(partnerChatFeature);
  const { control } = sandbox;

  const requireOrder = (context: Context): Order => {
    const order = orderStore.find(context.req.param('id'));
    if (!order) throw httpError(404, 'There is no such order.');
    return order;
  };

  function changeStatusAndAddResult(order: Order, newStatus: number): void {
    // Evaluated before `changeStatus` overwrites the status, because `isOpen` has to judge the
    // order as it was. Setting an order that is no longer open to done therefore adds no further
    // result.
    const hasLabResult = newStatus === orderStatus.done && isOpen(order) && order.ordertype !== 'medicine';
    if (hasLabResult) addResultOfOrder(order);
    changeStatus(order, newStatus);
  }

  control.get('/accounts/:account/orders', 'Lists the orders of an account, newest first.', (context) => {
    const ordersOfAccount = orderStore.getOrders(context.req.param('account') ?? '');
    return context.json(ordersOfAccount.map(serializeOrder));
  });

  control.post('/orders/:id/next', 'The partner moves an order to its next status.', (context) => {
    const order = requireOrder(context);
    const nextStatus = getNextStatus(order);
    // Also reached by orders that left the usual path for a status without a successor.
    if (!nextStatus) throw httpError(409, 'That order has reached its last status.');
    changeStatusAndAddResult(order, nextStatus);
    return context.json(serializeOrder(order));
  });

  control.post(
    '/orders/:id/status',
    'Sets the `status` of an order. If the new status ends the order, the body can contain a `reason`.',
    async (context) => {
      const order = requireOrder(context);
      const { status, reason } = await parseBody(context);
      // Accepts 2 as well as "2". A missing status becomes NaN, which is not in the list and so
      // ends in the 400 error.
      const newStatus = Number(status);
      const { successful, other } = statusesByOrderType[order.ordertype];
      const allowedStatuses = [...successful, ...other];
      if (!allowedStatuses.includes(newStatus))
        throw httpError(400, `The status of this order can be: ${allowedStatuses.join(', ')}.`);
      // A reason sent with a status of zero or above is ignored. Both fields are filled before the
      // status changes, so they are already on the order when `changeStatus` sends its chat
      // message.
      if (reason && newStatus < 0) {
        order.cancelreason = String(reason);
        order.cancellationreason = String(reason);
      }
      changeStatusAndAddResult(order, newStatus);
      return context.json(serializeOrder(order));
    },
  );

  control.post(
    '/orders/:id/unavailable',
    'The pharmacist marks the last available item of an order as unavailable.',
    (context) => {
      const order = requireOrder(context);
      // Searching from the end skips items that are already marked, so repeated calls work
      // backwards through the order until no item is left and the answer is 409.
      const item = getOrderItems(order).findLast(({ matchType }) => matchType !== 'unavailable');
      if (!item || !isBeingPriced(order)) throw httpError(409, 'No item of that order can become unavailable.');
      matchProducts(order);
      // Set after `matchProducts`, so that the mark is the final value whatever matching does to
      // the item. Prices aren't calculated here: for an unpaid order, `changeStatus` does that
      // once the order is no longer being priced.
      item.matchType = 'unavailable';
      sendUnavailableItems(order);
      return context.json(serializeOrder(order));
    },
  );

  control.post(
    '/orders/:id/date',
    'The laboratory changes an appointment to a Philippine `day` and `time` such as "2030-01-14" and "10:00".',
    async (context) => {
      const order = requireOrder(context);
      if (!hasUpcomingAppointment(order)) throw httpError(409, 'That order has no upcoming appointment.');
      const { day, time } = await parseBody(context);
      // This date only serves to check the input and to read the hour, so its time zone doesn't matter.
      const parsedDate = new Date(`${day}T${time}:00Z`);
      // A missing field ends up in the string as "undefined", so it is rejected here too, before
      // the order is touched.
      if (Number.isNaN(parsedDate.getTime())) throw httpError(400, 'The day or the time is invalid.');
      order.timeOfAppointment = Date.parse(dayToISO(String(day), String(time)));
      const startHour = parsedDate.getUTCHours();
      // Only an order that already has a slot text gets a new one. The text uses whole hours: both
      // "10:00" and "10:30" give "10AM - 12PM", and "23:00" gives "11PM - 1AM".
      if (order.timeslotdesc)
        order.timeslotdesc = `${formatHour(startHour)} - ${formatHour(startHour + timeSlotHours)}`;
      sendBookingDetails(order);
      return context.json(serializeOrder(order));
    },
  );

  control.post(
    '/orders/:id',
    `Changes fields of an order: ${changeableFields.map((name) => `\`${name}\``).join(', ')}.`,
    async (context) => {
      const order = requireOrder(context);
      const changes = await parseChanges(context, changeableFields);
      // Bypasses `changeStatus`, so no prices, bill or chat message follow from the change itself.
      // A `paymentstatus` of "paid" still matters later, because `changeStatus` then keeps the
      // prices and creates no bill.
      return context.json(serializeOrder(Object.assign(order, changes)));
    },
  );

  function createButtons(order: Order): Button[] {
    const path = `/orders/${order.orderid}`;
    // The link comes from the serialized order because a bill's link is computed on demand and not
    // stored in the order.
    const { paymentlink } = serializeOrder(order);
    const buttons: Button[] = [];
    if (isOpen(order)) {
      const nextStatusName = getStatusName(order.ordertype, getNextStatus(order) ?? 0);
      buttons.push({ label: `Change to “${nextStatusName}”`, postPath: `${path}/next` });
    }
    if (paymentlink && order.status === orderStatus.awaitingPayment) buttons.push({ label: 'Pay', url: paymentlink });
    if (isBeingPriced(order)) buttons.push({ label: 'Mark an item as unavailable', postPath: `${path}/unavailable` });
    if (hasUpcomingAppointment(order)) {
      const editableFields = { day: formatPhilippineDay(sandbox.clock.now(), 7), time: '10:00' };
      buttons.push({ label: 'Change the date', postPath: `${path}/date`, editableFields });
    }
    const statusFields = { status: getStatusesByName(order.ordertype), reason: 'We could not reach you.' };
    buttons.push({ label: 'Set the status', postPath: `${path}/status`, editableFields: statusFields });
    return buttons;
  }

  control.addSection('Orders', ({ account }) =>
    orderStore.getOrders(account.id).map((order) => {
      const orderName = `${orderTypeNames[order.ordertype]} ${order.orderrefno}`;
      const statusName = getStatusName(order.ordertype, order.status);
      return { text: `${orderName}: ${statusName}`, buttons: createButtons(order) };
    }),
  );
}

/**
 * Only the status decides whether an appointment counts as upcoming; `timeOfAppointment` isn't
 * compared with the clock. The handlers above can use these constants because they run after the
 * whole module has loaded.
 */
const statusesBeforeAppointment = [orderStatus.pending, orderStatus.confirmed, orderStatus.awaitingPayment];
const hasUpcomingAppointment = ({ ordertype, status }: Order) =>
  ordertype !== 'medicine' && statusesBeforeAppointment.includes(status);

/** Formats an hour such as 14 as "2PM". */
const formatHour = (hour: number) => `${hour % 12 || 12}${hour % 24 < 12 ? 'AM' : 'PM'}`;
