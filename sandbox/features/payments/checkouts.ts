/*
 * Handles the app's calls to the payment gateway, from looking up a bill to starting a payment or
 * settling it. The two functions passed in supply the transactions and the wallet's coupons, so
 * nothing is stored here except the generator for reference numbers. Each route finds its
 * transaction anew, and refusals are mostly sent as a `status_code` in the body, not as an HTTP
 * error.
 */
import type { Context } from 'hono';

import { SeededRandom } from '../../random.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import type { Redeemable } from '../wallet/Redeemable.ts';
import { statusCodes, type Transaction } from './Transaction.ts';

const key = 'sandbox';

/**
 * The outer key comes from the request's path and the inner one from its body.
 */
const channels: Record<string, Record<string, string>> = {
  ewallet: { GCASH: 'GCash', GRABPAY: 'GrabPay', PAYMAYA: 'PayMaya' },
  directdebit: { UBP: 'UnionBank', BPI: 'BPI', BDO_EPAY: 'BDO', RCBC: 'RCBC', CHINABANK: 'China Bank' },
};

/** What the app asks of the gateway, behind its key. */
export function checkoutRoutes(
  sandbox: Sandbox,
  find: (id?: string) => Transaction | undefined,
  inWallet: (accountid: string, code: unknown) => Redeemable | undefined,
) {
  const random = new SeededRandom('payments');
  const api = sandbox.host('pay').basePath('/api');
  const answer = (call: Context, status_code: number, data?: object) => call.json({ status_code, data });

  // Runs before the routes below, since it is registered first. A wrong or missing key gets 401,
  // but an `authorization` header gets 400 before the key is looked at.
  api.use(async (call, next) => {
    if (call.req.header('authorization')) return call.json({ message: 'The gateway takes no credential.' }, 400);
    if (call.req.header('apikey') !== key) return call.json({ message: 'This needs the gateway’s key.' }, 401);
    return next();
  });

  api.get('/checkouts/:id', (call) => {
    const transaction = find(call.req.param('id'));
    // For an unknown ID, the data is undefined and JSON leaves it out, so the answer holds just
    // the code.
    return answer(call, transaction ? statusCodes.success : statusCodes.notFound, transaction?.record);
  });

  // The order of the checks decides which code the app gets: a closed bill with an expired coupon
  // reports its status, not the expiry.
  const start = (call: Context, gateway: string, method?: string) => {
    const transaction = find(call.req.param('id'));
    if (!transaction) return answer(call, statusCodes.notFound);
    if (transaction.status !== 'pending') return answer(call, statusCodes[transaction.status]);
    // The end time itself already counts as expired.
    if (transaction.redeemables.some(({ end }) => sandbox.clock.now() >= end)) return answer(call, statusCodes.expired);
    if (!method || !transaction.sums.due) return answer(call, statusCodes.invalidParams);
    const ref_no = random.id(10).toUpperCase();
    // The method is kept under the reference number, so several attempts at one bill can exist
    // side by side.
    transaction.attempts.set(ref_no, method);
    // The app makes the address of a special method's page by itself.
    const page = gateway === special ? '' : `${sandbox.origin('pay')}/checkout/${transaction.charge.id}/${ref_no}`;
    return call.json({ status_code: statusCodes.success, checkout_url: page, data: { gateway, ref_no } });
  };
  // Declared after `start`, which is fine because `start` reads it only when a request arrives.
  const special = 'brv_payment_gateway_special';
  api.post('/checkouts/paymaya/:id', (call) => start(call, 'paymaya', 'Card'));
  api.post('/checkouts/dragonpay/:id', (call) => start(call, 'dragonpay', 'DragonPay'));
  api.post('/checkouts/xendit/:id/:kind', async (call) => {
    const { channel_code } = await parseTexts(call, 'channel_code');
    // For example, "directdebit" with "UBP" gives "UnionBank". An unknown pair gives undefined,
    // and `start` refuses it.
    return start(call, 'xendit', channels[call.req.param('kind')]?.[channel_code]);
  });
  api.post('/checkouts/payment/:id/:method', (call) => {
    // Bills without special methods give undefined here, so the payment is refused as invalid.
    const offered = find(call.req.param('id'))?.charge.specialMethods;
    const method = offered?.find((name) => name === call.req.param('method'));
    return start(call, special, method);
  });

  const settle = (transaction: Transaction) => {
    transaction.clear(sandbox.clock.now());
    return statusCodes.success;
  };
  // The keys become the last part of the path, so renaming one changes the app's endpoint. The
  // coupon changes read just the first code, while `settlebypass` accepts a match anywhere in the
  // list.
  const changes: Record<string, (transaction: Transaction, codes: unknown[]) => number> = {
    applycoupon: (bill, [code]) => bill.apply(inWallet(bill.charge.accountid, code), sandbox.clock.now()),
    removecoupon: (bill, [code]) => bill.remove(code),
    settlediscountedtozero: (bill) => (bill.sums.due ? statusCodes.cannotSettle : settle(bill)),
    settlebypass: (bill, codes) =>
      bill.redeemables.some(({ type, code }) => type === 'bypass' && codes.includes(code))
        ? settle(bill)
        : statusCodes.bypassNotFound,
  };
  for (const [name, change] of Object.entries(changes))
    api.post(`/transactions/:id/${name}`, async (call) => {
      const body: unknown = await call.req.json();
      const transaction = find(call.req.param('id'));
      if (!transaction) return answer(call, statusCodes.notFound);
      // One check for all changes: a bill that is no longer pending can't be changed or settled a
      // second time.
      if (transaction.status !== 'pending') return answer(call, statusCodes.notPending);
      // Arguments are evaluated from left to right, so the change runs before `record` is read and
      // the answer shows its result.
      return answer(call, change(transaction, Array.isArray(body) ? body : []), transaction.record);
    });
}
