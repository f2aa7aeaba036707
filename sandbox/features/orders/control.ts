/*
 * Control endpoints and buttons let a tester play the partner who handles an order: take it one
 * step on, set its status, strike an item, move a visit or change single fields. The order is
 * looked up in the desk's book and changed in place, and replies with an order send it as the desk
 * shows it. Changes of status go through the local move, which may release a result and then
 * leaves prices, bills and events to the desk. The buttons are offered under much the same
 * conditions as the endpoints check.
 */
import type { Context } from 'hono';

import type { Button } from '../../control/Control.ts';
import { httpError } from '../../errorResponses.ts';
import { formatPhilippineDay, toInstant } from '../../philippineDays.ts';
import { parseBody, parseChanges } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { orderDesk } from './desk.ts';
import { documents } from './documents.ts';
import { isBeingPrepared, isBeingPriced, isOpen, type Kind, type Order, states, status } from './OrderBook.ts';
import { partnerChat } from './partnerChat.ts';
import { itemsOf, matchItems } from './prices.ts';
import { statusChoices, statusName } from './statusNames.ts';

const kindNames: Record<Kind, string> = {
  medicine: 'Medicines',
  diagnostics: 'Lab request',
  homeservicelabs: 'Tests at home',
  hpexpress: 'Express booking',
};

const changeable = [
  'amount',
  'paymenttype',
  'paymentstatus',
  'paymentlink',
  'deliverylink',
  'surveyinfo',
  'hpEndorsementId',
];

/** After a detour an order goes on where it left the road. */
const detours: Partial<Record<number, number>> = { 2: status.confirmed, 3: status.confirmed, 7: status.delivering };

/**
 * The paid case comes first because a medicine order passes processing twice: unpaid at 2 it goes
 * on to 8 for its bill, but paid at 2 it goes to 5. A lab request at 2 is off its road, so the
 * detour takes it to 4. The last step of a road, and an end such as -6, give undefined.
 */
function nextOf(order: Order): number | undefined {
  if (isBeingPrepared(order)) return status.delivering;
  const { ordertype, status: now } = order;
  const { road } = states[ordertype];
  return road.includes(now) ? road[road.indexOf(now) + 1] : detours[now];
}

/** Be the pharmacist or the laboratory. */
export function orderControl(sandbox: Sandbox) {
  const desk = sandbox.use(orderDesk);
  const { book, shown } = desk;
  const { releaseResult } = sandbox.use(documents);
  const partner = sandbox.use(partnerChat);
  const { control } = sandbox;

  const orderIn = (call: Context): Order => {
    const order = book.find(call.req.param('id'));
    if (!order) throw httpError(404, 'There is no such order.');
    return order;
  };

  function move(order: Order, to: number): void {
    // This has to run before the desk changes the status, since isOpen is false once the order is
    // done. The same check keeps an order that is already done, or was cancelled, from releasing a
    // result when it is set to done.
    if (to === status.done && isOpen(order) && order.ordertype !== 'medicine') releaseResult(order);
    desk.move(order, to);
  }

  control.get('/accounts/:account/orders', 'The orders of an account, newest first.', (call) =>
    call.json(book.of(call.req.param('account') ?? '').map(shown)),
  );

  control.post('/orders/:id/next', 'The partner takes an order one step further.', (call) => {
    const order = orderIn(call);
    const next = nextOf(order);
    if (!next) throw httpError(409, 'That order has come to its end.');
    move(order, next);
    return call.json(shown(order));
  });

  control.post(
    '/orders/:id/status',
    'Gives an order any `status` of its kind; one that ends it with a `reason`.',
    async (call) => {
      const order = orderIn(call);
      const { status: wanted, reason } = await parseBody(call);
      const { road, aside } = states[order.ordertype];
      const known = [...road, ...aside];
      // The status may arrive as text, hence the conversion. Both the road and the side states of
      // the order's kind are allowed, in any sequence, so an order can also be set back.
      if (!known.includes(Number(wanted))) throw httpError(400, `Such an order has one of: ${known.join(', ')}.`);
      // A reason is kept under both field names, and just for the negative states, which are the
      // ones that give an order up.
      if (reason && Number(wanted) < 0) order.cancelreason = order.cancellationreason = String(reason);
      move(order, Number(wanted));
      return call.json(shown(order));
    },
  );

  control.post(
    '/orders/:id/unavailable',
    'The pharmacist lacks the last item of an order that is still to be had.',
    (call) => {
      const order = orderIn(call);
      // Items are struck from the end, one per call, until none is left that can still be had;
      // then the call is refused.
      const item = itemsOf(order).findLast(({ matchType }) => matchType !== 'unavailable');
      if (!item || !isBeingPriced(order)) throw httpError(409, 'Nothing can be struck from that order.');
      matchItems(order);
      // This comes after matchItems so that the item ends up unavailable whatever match that call
      // gave it.
      item.matchType = 'unavailable';
      partner.tellUnavailable(order);
      return call.json(shown(order));
    },
  );

  control.post(
    '/orders/:id/date',
    'The laboratory moves a visit to a Philippine `day` and `time`, as "2030-01-14" and "10:00".',
    async (call) => {
      const order = orderIn(call);
      if (!canBeMoved(order)) throw httpError(409, 'That order has no visit to come.');
      const { day, time } = await parseBody(call);
      // Reading the time as UTC is a trick to check the input and get the hour as it was written,
      // whatever the time zone of the machine. The real moment is worked out by toInstant below.
      const start = Date.parse(`${day}T${time}:00Z`);
      if (Number.isNaN(start)) throw httpError(400, 'That is no day and time.');
      order.timeOfAppointment = Date.parse(toInstant(String(day), String(time)));
      const hour = new Date(start).getUTCHours();
      // The slot is described as two hours from the full hour: both "10:00" and "10:30" give "10AM
      // - 12PM". An order without a slot description does not gain one.
      if (order.timeslotdesc) order.timeslotdesc = `${onTheClock(hour)} - ${onTheClock(hour + 2)}`;
      partner.tellContact(order);
      return call.json(shown(order));
    },
  );

  // The fields are written straight onto the order, without a move, so nothing is priced again and
  // no status is told. A later move of an unpaid order may work out the amount anew and replace
  // the one set here.
  control.post(
    '/orders/:id',
    `Changes an order: ${changeable.map((name) => `\`${name}\``).join(', ')}.`,
    async (call) => call.json(shown(Object.assign(orderIn(call), await parseChanges(call, changeable)))),
  );

  function buttonsFor(order: Order): Button[] {
    const path = `/orders/${order.orderid}`;
    // The payment link is normally worked out when the order is shown and not stored on it, so it
    // is read from the shown copy.
    const { paymentlink } = shown(order);
    const buttons: Button[] = [];
    if (isOpen(order))
      buttons.push({ label: `On to “${statusName(order.ordertype, nextOf(order) ?? 0)}”`, post: `${path}/next` });
    if (paymentlink && order.status === status.awaitingPayment) buttons.push({ label: 'Pay', open: paymentlink });
    if (isBeingPriced(order)) buttons.push({ label: 'Lack an item', post: `${path}/unavailable` });
    if (canBeMoved(order)) {
      const fields = { day: formatPhilippineDay(sandbox.clock.now(), 7), time: '10:00' };
      buttons.push({ label: 'Move the date', post: `${path}/date`, fields });
    }
    const fields = { status: statusChoices(order.ordertype), reason: 'We could not reach you.' };
    return [...buttons, { label: 'Set the status', post: `${path}/status`, fields }];
  }

  control.section('Orders', ({ account }) =>
    book.of(account.id).map((order) => ({
      text: `${kindNames[order.ordertype]} ${order.orderrefno}: ${statusName(order.ordertype, order.status)}`,
      buttons: buttonsFor(order),
    })),
  );
}

/**
 * A visit can be moved while the order is pending, confirmed or awaiting payment; once the
 * technologist is on the road it is too late.
 */
const canBeMoved = (order: Order) => order.ordertype !== 'medicine' && [1, 4, 8].includes(order.status);
/**
 * Hours past midnight wrap round, as a slot's end may need: 0 and 24 give 12AM, 12 gives 12PM and
 * 25 gives 1AM.
 */
const onTheClock = (hour: number) => `${hour % 12 || 12}${hour % 24 < 12 ? 'AM' : 'PM'}`;
