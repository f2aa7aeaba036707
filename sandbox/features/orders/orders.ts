import type { Context } from 'hono';

import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { addressBook } from '../addressBook/addressBook.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { chatControl } from './chatControl.ts';
import { orderControl } from './control.ts';
import { type Caller, orderDesk } from './desk.ts';
import { laboratory } from './laboratory.ts';
import { isBeingPrepared, type Order, states, status } from './OrderBook.ts';
import { addSamples } from './samples.ts';

type Identify = (call: Context) => Caller;

/** Once one of these is past, an order is being prepared. */
const cancellable = [status.pending, status.awaitingPayment, status.processing, status.toFollowUp, status.assigned];

/** Medicine and laboratory orders: placing, reading, reporting and cancelling them. */
export function orders(sandbox: Sandbox) {
  const desk = sandbox.use(orderDesk);
  const { book, byAccount, byEither, byRecord, orderOf, place, shown } = desk;
  const addresses = sandbox.use(addressBook);
  sandbox.use(laboratory);
  sandbox.use(orderControl);
  sandbox.use(chatControl);
  sandbox.use(samplePatients).fill((family) => addSamples(sandbox, family));

  const api = sandbox.host('api').basePath('/api');

  api.get('/medicine/account/orders', (call) => {
    const all = book.of(byAccount(call).accountid);
    return call.json({ result: 1, orders: all.slice(Number(call.req.query('offset')) || 0).map(shown) });
  });
  api.get('/medicine/account/orders/:id', (call) => {
    const order = orderOf(byEither(call), call.req.param('id'));
    return call.json(order ? shown(order) : { result: 0 });
  });

  api.post('/medicine/account/orders', async (call) =>
    call.json(place('medicine', byEither(call), unpriced(await parseBody(call)))),
  );
  api.post('/coupons', async (call) => {
    const body = unpriced(await parseBody(call));
    return call.json(place('medicine', byEither(call), { ...body, address: body.deliveryaddress }));
  });

  api.post('/medicine/account/orders/:id/confirmlocation', (call) => {
    const order = orderOf(byAccount(call), call.req.param('id'));
    if (!order) return call.json({ result: -1 });
    Object.assign(order, { locationconfirmed: true });
    const entry = addresses.find(order.accountid, order.locationid);
    if (entry) entry.confirmed = true;
    return call.json({ result: 1 });
  });

  const cancel = (identify: Identify) => async (call: Context) => {
    const { orderid, cancelreason = '' } = await parseBody(call);
    const order = orderOf(identify(call), call.req.param('id') ?? orderid);
    if (!order || !mayCancel(order)) return call.json({ result: -1 });
    order.cancelreason = String(cancelreason);
    desk.move(order, states[order.ordertype].cancelled);
    return call.json({ result: 1 });
  };
  api.post('/medicine/account/cancel/:id?', cancel(byEither));
  api.post('/diagnostics/cancel/:id?', cancel(byRecord));
  api.post('/diagnostics/account/cancel/:id?', cancel(byAccount));

  const received: object[] = [];
  const report = (identify: Identify) => async (call: Context) => {
    const caller = identify(call);
    const body = await parseBody(call);
    const orderid = call.req.param('id') ?? body.orderid;
    if (orderid && !orderOf(caller, orderid)) return call.json({ result: -1 });
    received.push({ ...body, orderid, path: call.req.path, accountid: caller.accountid });
    return call.json({ result: 1 });
  };
  api.post('/medicine/account/reportorder/:id?', report(byEither));
  api.post('/diagnostics/reportorder/:id?', report(byRecord));
  for (const path of [
    '/diagnostics/account/reportorder/:id?',
    '/medicine/account/reportissue/:id',
    '/medicine/reportissue',
    '/medicine/suggest',
  ])
    api.post(path, report(byAccount));
  sandbox.control.get('/reports', 'What patients have reported and suggested, newest last.', (call) =>
    call.json(received),
  );

  sandbox
    .host('site')
    .get('/tracking/:number', (call) =>
      call.html('<!doctype html><title>Your delivery</title><h1>Your rider is on the way</h1>'),
    );
}

/** An appointment at a branch can be given up until it has taken place, unless it was paid for. */
const mayCancel = (order: Order) =>
  (cancellable.includes(order.status) && !isBeingPrepared(order)) ||
  (order.ordertype === 'diagnostics' && order.status === status.confirmed);

/** The order form names its items in words; whatever else a line claims doesn't count. */
function unpriced(body: Record<string, unknown>): Record<string, unknown> {
  const lines = (items: Order['orderData']) =>
    items?.map(({ matchType, targetProduct, isAdded, unitPrice, ...item }) => item);
  const { orderData, prescriptions } = body as Partial<Order>;
  return {
    ...body,
    orderData: lines(orderData),
    prescriptions: prescriptions?.map((one) => ({ ...one, orderData: lines(one.orderData) })),
  };
}
