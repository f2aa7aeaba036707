/*
 * Answers the app's requests to the payment gateway: reading a bill, starting a payment, and
 * changing or settling a bill with coupons. Requests first pass a check of their headers, and then
 * the route finds the transaction by the ID in the path. Starting a payment only records the
 * chosen method under a reference number and returns a page address, so the bill stays pending.
 * Bills with nothing left to pay are settled through the actions instead.
 */
import type { Context } from 'hono';

import { SeededRandom } from '../../random.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import type { Voucher } from '../wallet/Voucher.ts';
import { statusCodes, type Transaction } from './Transaction.ts';

const apiKey = 'sandbox';
const specialGateway = 'brv_payment_gateway_special';

/** The names of payment methods, by channel type and channel code. */
const channels: Record<string, Record<string, string>> = {
  ewallet: { GCASH: 'GCash', GRABPAY: 'GrabPay', PAYMAYA: 'PayMaya' },
  directdebit: { UBP: 'UnionBank', BPI: 'BPI', BDO_EPAY: 'BDO', RCBC: 'RCBC', CHINABANK: 'China Bank' },
};

type CheckoutTools = {
  findTransaction: (id?: string) => Transaction | undefined;
  /**
   * The account ID limits the search to the vouchers of the bill's owner.
   */
  findVoucher: (accountid: string, code: unknown) => Voucher | undefined;
};

/** Adds the gateway's API, with which the app applies coupons to a bill and starts payments. */
export function addCheckoutRoutes(sandbox: Sandbox, { findTransaction, findVoucher }: CheckoutTools) {
  const random = new SeededRandom('payments');
  const getCurrentTime = () => sandbox.clock.now();
  const api = sandbox.host('pay').basePath('/api');
  // Failures such as an unknown bill are also sent as a normal HTTP response, so callers must read
  // `status_code`.
  const respond = (context: Context, status_code: number, data?: object) => context.json({ status_code, data });

  // Must be registered before the routes, because Hono runs handlers in the order of registration.
  // An `authorization` header is refused even if the key is right.
  api.use(async (context, next) => {
    if (context.req.header('authorization')) return context.json({ message: 'The gateway takes no credential.' }, 400);
    if (context.req.header('apikey') !== apiKey) return context.json({ message: 'This needs the gateway’s key.' }, 401);
    return next();
  });

  api.get('/checkouts/:id', (context) => {
    const transaction = findTransaction(context.req.param('id'));
    if (!transaction) return respond(context, statusCodes.notFound);
    return respond(context, statusCodes.success, transaction.serialize());
  });

  // Checks the bill, its status, its vouchers and then the method, and reports the first problem.
  // Each successful call adds another reference number, and earlier ones stay in the map.
  const startPayment = (context: Context, gateway: string, method?: string) => {
    const transaction = findTransaction(context.req.param('id'));
    if (!transaction) return respond(context, statusCodes.notFound);
    // Works because the closed statuses have the same names as their codes: a cleared bill gives
    // 1, a voided one 2 and a refunded one 3.
    if (transaction.status !== 'pending') return respond(context, statusCodes[transaction.status]);
    // A voucher was valid when it was applied, but may have expired since then.
    const hasExpiredVoucher = transaction.vouchers.some(({ expiresAt }) => getCurrentTime() >= expiresAt);
    if (hasExpiredVoucher) return respond(context, statusCodes.expired);
    // A bill with nothing due can't start a payment, because there is no amount to pay.
    if (!method || !transaction.sums.amountDue) return respond(context, statusCodes.invalidParams);

    const ref_no = random.createId(10).toUpperCase();
    transaction.methodsByReference.set(ref_no, method);
    const mustAppCreateURL = gateway === specialGateway;
    const checkout_url = mustAppCreateURL
      ? ''
      : `${sandbox.getOrigin('pay')}/checkout/${transaction.billDetails.id}/${ref_no}`;
    return context.json({ status_code: statusCodes.success, checkout_url, data: { gateway, ref_no } });
  };
  api.post('/checkouts/paymaya/:id', (context) => startPayment(context, 'paymaya', 'Card'));
  api.post('/checkouts/dragonpay/:id', (context) => startPayment(context, 'dragonpay', 'DragonPay'));
  api.post('/checkouts/xendit/:id/:kind', async (context) => {
    const { channel_code } = await parseTexts(context, 'channel_code');
    // An unknown kind or code leaves the method undefined, which `startPayment` answers with
    // `invalidParams`. "ewallet" with "GCASH" gives "GCash".
    const channelsOfType = channels[context.req.param('kind')];
    return startPayment(context, 'xendit', channelsOfType?.[channel_code]);
  });
  api.post('/checkouts/payment/:id/:method', (context) => {
    const specialMethods = findTransaction(context.req.param('id'))?.billDetails.specialMethods;
    // Only a method that the bill itself offers is accepted, and the spelling must match exactly.
    const method = specialMethods?.find((name) => name === context.req.param('method'));
    return startPayment(context, specialGateway, method);
  });

  // Returns the success code so that the actions can settle a bill and answer in one expression.
  const markPaid = (transaction: Transaction) => {
    transaction.markPaid(getCurrentTime());
    return statusCodes.success;
  };
  /**
   * Actions for an unpaid bill, by the last part of the request's path. `codes` are the coupon codes in the request.
   */
  const actions: Record<string, (transaction: Transaction, codes: unknown[]) => number> = {
    applycoupon(transaction, [code]) {
      const voucher = findVoucher(transaction.billDetails.accountid, code);
      return transaction.applyVoucher(voucher, getCurrentTime());
    },
    removecoupon: (transaction, [code]) => transaction.removeVoucher(code),
    // With a subtotal of 500 and a service charge of 50, an ordinary coupon covers at most 500.
    // The remaining 50 gives `cannotSettle`.
    settlediscountedtozero: (transaction) =>
      transaction.sums.amountDue ? statusCodes.cannotSettle : markPaid(transaction),
    settlebypass(transaction, codes) {
      // The bypass coupon must already be applied to the bill, and its code must be in the request
      // too.
      const hasBypass = transaction.vouchers.some(({ type, code }) => type === 'bypass' && codes.includes(code));
      return hasBypass ? markPaid(transaction) : statusCodes.bypassNotFound;
    },
  };
  for (const [actionName, runAction] of Object.entries(actions))
    api.post(`/transactions/:id/${actionName}`, async (context) => {
      const body: unknown = await context.req.json();
      const transaction = findTransaction(context.req.param('id'));
      if (!transaction) return respond(context, statusCodes.notFound);
      if (transaction.status !== 'pending') return respond(context, statusCodes.notPending);
      // A body that isn't an array counts as an empty list of codes.
      const statusCode = runAction(transaction, Array.isArray(body) ? body : []);
      // Serializing after the action gives the app the new amounts, and a refused action returns
      // the bill as well.
      return respond(context, statusCode, transaction.serialize());
    });
}
