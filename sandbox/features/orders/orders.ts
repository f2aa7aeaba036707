/*
 * Serves the order routes of the app: listing and reading orders, placing medicine orders,
 * confirming a location, cancelling and reporting. A handler works out the caller from the request
 * and then looks the order up through that caller, so an order id alone isn't enough to reach an
 * order. The routes share the order store, and handlers change the found order in place. Cancel
 * and report handlers come from factories, since several paths differ only in how the caller is
 * determined. Reports are kept in memory and can be read through a control route.
 */
import type { Context } from 'hono';

import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { addressBookFeature } from '../addressBook/addressBook.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { orderChatControlFeature } from './chatControl.ts';
import { laboratoryFeature } from './laboratory.ts';
import { orderControlFeature } from './orderControl.ts';
import { type Caller, orderServiceFeature } from './orderServices.ts';
import { isBeingPacked, type Order, orderStatus, statusesByOrderType } from './orderStore.ts';
import { addSamples } from './samples.ts';

/**
 * Both failure bodies are sent with the default HTTP status 200, so a client has to look at
 * `result` to notice the failure.
 */
const notFoundResponse = { result: 0 };
const rejectedResponse = { result: -1 };

type GetCaller = (context: Context) => Caller;

/**
 * `processing` and `pharmacistAssigned` count only until a medicine order is paid, because
 * `canCancel` also rejects orders that are being packed.
 */
const cancellableStatuses = [
  orderStatus.pending,
  orderStatus.awaitingPayment,
  orderStatus.processing,
  orderStatus.needsFollowUp,
  orderStatus.pharmacistAssigned,
];

export function orderFeature(sandbox: Sandbox) {
  const {
    changeStatus,
    findOrderOfCaller,
    getAccountCaller,
    getCaller,
    getRecordCaller,
    orderStore,
    placeOrder,
    serializeOrder,
  } = sandbox.getFeature(orderServiceFeature);
  const addresses = sandbox.getFeature(addressBookFeature);
  sandbox.getFeature(laboratoryFeature);
  sandbox.getFeature(orderControlFeature);
  sandbox.getFeature(orderChatControlFeature);
  sandbox.getFeature(samplePatientFeature).forEachFamily((family) => addSamples(sandbox, family));

  const api = sandbox.host('api').basePath('/api');

  api.get('/medicine/account/orders', (context) => {
    const allOrders = orderStore.getOrders(getAccountCaller(context).accountid);
    // A missing or non-numeric offset becomes NaN or 0 and so ends up as 0. The offset counts from
    // the newest order: 20 skips the 20 newest, and an offset past the end gives an empty list.
    const offset = Number(context.req.query('offset')) || 0;
    return context.json({ result: 1, orders: allOrders.slice(offset).map(serializeOrder) });
  });
  api.get('/medicine/account/orders/:id', (context) => {
    const order = findOrderOfCaller(getCaller(context), context.req.param('id'));
    return context.json(order ? serializeOrder(order) : notFoundResponse);
  });

  api.post('/medicine/account/orders', async (context) => {
    const caller = getCaller(context);
    const body = removePharmacistFields(await parseBody(context));
    return context.json(placeOrder('medicine', caller, body));
  });
  api.post('/coupons', async (context) => {
    const body = removePharmacistFields(await parseBody(context));
    // The address arrives as `deliveryaddress` here, so it is copied to `address`, replacing any
    // `address` in the body.
    return context.json(placeOrder('medicine', getCaller(context), { ...body, address: body.deliveryaddress }));
  });

  api.post('/medicine/account/orders/:id/confirmlocation', (context) => {
    const order = findOrderOfCaller(getAccountCaller(context), context.req.param('id'));
    if (!order) return context.json(rejectedResponse);
    order.locationconfirmed = true;
    const address = addresses.findAddress(order.accountid, order.locationid);
    // The order counts as confirmed even if no address matches its `locationid`.
    if (address) address.confirmed = true;
    return context.json({ result: 1 });
  });

  const createCancelHandler = (getCallerOfRequest: GetCaller) => async (context: Context) => {
    const { orderid, cancelreason = '' } = await parseBody(context);
    // An id in the path takes precedence over `orderid` in the body.
    const order = findOrderOfCaller(getCallerOfRequest(context), context.req.param('id') ?? orderid);
    if (!order || !canCancel(order)) return context.json(rejectedResponse);
    // The reason is stored before the status changes, so that code reacting to the new status can
    // already read it from the order.
    order.cancelreason = String(cancelreason);
    changeStatus(order, statusesByOrderType[order.ordertype].cancelled);
    return context.json({ result: 1 });
  };
  api.post('/medicine/account/cancel/:id?', createCancelHandler(getCaller));
  api.post('/diagnostics/cancel/:id?', createCancelHandler(getRecordCaller));
  api.post('/diagnostics/account/cancel/:id?', createCancelHandler(getAccountCaller));

  /** Problems and suggestions that patients have sent. */
  const reports: object[] = [];
  const createReportHandler = (getCallerOfRequest: GetCaller) => async (context: Context) => {
    const caller = getCallerOfRequest(context);
    const body = await parseBody(context);
    const orderid = context.req.param('id') ?? body.orderid;
    // A report without an order id is accepted, which `/medicine/suggest` relies on. If an id is
    // given, the caller must have access to that order.
    if (orderid && !findOrderOfCaller(caller, orderid)) return context.json(rejectedResponse);
    // The body is spread first, so a sent `path` or `accountid` can't replace the real ones.
    // `path` is what tells suggestions and reports apart in the list.
    reports.push({ ...body, orderid, path: context.req.path, accountid: caller.accountid });
    return context.json({ result: 1 });
  };
  api.post('/medicine/account/reportorder/:id?', createReportHandler(getCaller));
  api.post('/diagnostics/reportorder/:id?', createReportHandler(getRecordCaller));
  for (const path of [
    '/diagnostics/account/reportorder/:id?',
    '/medicine/account/reportissue/:id',
    '/medicine/reportissue',
    '/medicine/suggest',
  ])
    api.post(path, createReportHandler(getAccountCaller));
  sandbox.control.get('/reports', 'Lists the reports and suggestions of patients, newest last.', (context) =>
    context.json(reports),
  );

  sandbox
    .host('site')
    .get('/tracking/:number', (context) =>
      context.html('<!doctype html><title>Your delivery</title><h1>Your rider is on the way</h1>'),
    );
}

/**
 * For example, a `diagnostics` order with status 4 can be cancelled, but a `homeservicelabs` order
 * with status 4 can't. A medicine order with status 2 can be cancelled while unpaid, but not once
 * `paymentstatus` is `paid`.
 */
function canCancel(order: Order): boolean {
  // A lab request can also be cancelled after the laboratory has confirmed the appointment.
  if (order.ordertype === 'diagnostics' && order.status === orderStatus.confirmed) return true;
  return cancellableStatuses.includes(order.status) && !isBeingPacked(order);
}

/** Removes the fields that only the pharmacist may set, such as the price and the chosen product of an item. */
function removePharmacistFields(body: Record<string, unknown>): Record<string, unknown> {
  // A sent `matchType` would make `matchProducts` skip the item, and a sent `unitPrice` would be
  // taken over as the product's price. The items are copied without these fields, and a missing
  // list stays undefined.
  const removeFieldsFromItems = (items: Order['orderData']) =>
    items?.map(({ matchType, targetProduct, isAdded, unitPrice, ...item }) => item);
  const { orderData, prescriptions } = body as Partial<Order>;
  // Items can also be nested in prescriptions, so these need the same cleaning as the top-level
  // list.
  const cleanedPrescriptions = prescriptions?.map((prescription) => ({
    ...prescription,
    orderData: removeFieldsFromItems(prescription.orderData),
  }));
  return { ...body, orderData: removeFieldsFromItems(orderData), prescriptions: cleanedPrescriptions };
}
