import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import type { Sandbox } from '../../sandbox.ts';
import { wallet } from '../wallet/wallet.ts';
import { checkoutRoutes } from './checkouts.ts';
import { pageRoutes, pesos } from './pages.ts';
import { type Charge, Transaction } from './Transaction.ts';

/** The payment gateway, on a host of its own. Features open their bills here and hear when they are paid. */
export function gateway(sandbox: Sandbox) {
  const transactions = new Map<string, Transaction>();
  const now = () => sandbox.clock.now();
  const pageOf = (id: string) => `${sandbox.origin('pay')}/checkout/${id}`;

  const followCancellations = () => {
    for (const transaction of transactions.values()) if (transaction.charge.isCalledOff?.()) transaction.callOff();
  };
  const find = (id = '') => {
    followCancellations();
    return transactions.get(id);
  };
  checkoutRoutes(sandbox, find, sandbox.use(wallet).find);
  pageRoutes(sandbox, find);

  const billIn = (call: Context) => {
    const transaction = find(call.req.param('id'));
    if (!transaction) throw httpError(404, 'There is no such bill.');
    return transaction;
  };
  sandbox.control.post('/payments/:id/pay', 'The bill is paid outside the app.', (call) => {
    const transaction = billIn(call);
    if (transaction.status !== 'pending') throw httpError(409, `This bill is ${transaction.status}.`);
    transaction.clear(now());
    return call.json(transaction.record);
  });
  sandbox.control.post('/payments/:id/cancel', 'An open bill becomes void, a paid one is refunded.', (call) => {
    billIn(call).callOff();
    return call.json(billIn(call).record);
  });
  sandbox.control.section('Payments', ({ account }) => {
    followCancellations();
    return [...transactions.values()]
      .filter(({ charge, status }) => charge.accountid === account.id && ['pending', 'cleared'].includes(status))
      .map(({ charge: { id, title }, sums, status }) => ({
        text: `${title}: ${pesos(sums.due)}, ${status === 'pending' ? 'open' : 'paid'}`,
        buttons:
          status === 'pending'
            ? [
                { label: 'Payment page', open: pageOf(id) },
                { label: 'Pay', post: `/payments/${id}/pay` },
                { label: 'Void', post: `/payments/${id}/cancel` },
              ]
            : [{ label: 'Refund', post: `/payments/${id}/cancel` }],
      }));
  });

  return {
    /** The bill's own payment page. */
    pageOf,
    find,
    all(): Transaction[] {
      followCancellations();
      return [...transactions.values()];
    },
    open(charge: Charge): Transaction {
      const transaction = new Transaction(charge);
      transactions.set(charge.id, transaction);
      return transaction;
    },
  };
}
