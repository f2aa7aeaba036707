/*
 * Keeps the sandbox's bills in memory, in one map by bill id, and connects them to the checkout
 * routes, the payment pages and the control panel. Another feature calls `createBill` and sends
 * the patient to `getPaymentURL`; the bill then stays pending until it is marked paid or
 * cancelled. Bills are looked up through `findTransaction` or `getTransactions`, which first
 * cancel those whose booking or order is gone, so a caller sees the current status.
 */
import type { Context } from 'hono';

import type { Button } from '../../control/Control.ts';
import { httpError } from '../../errorResponses.ts';
import type { Sandbox } from '../../sandbox.ts';
import { walletFeature } from '../wallet/wallet.ts';
import { addCheckoutRoutes } from './checkoutRoutes.ts';
import { addPaymentPages, formatPesos } from './paymentPages.ts';
import { type BillDetails, Transaction } from './Transaction.ts';

/**
 * Adds the payment gateway, in which other features create bills. When the patient has paid, the gateway calls `onPaid`
 * of the bill.
 */
export function paymentGatewayFeature(sandbox: Sandbox) {
  const { findVoucher } = sandbox.getFeature(walletFeature);
  const transactions = new Map<string, Transaction>();
  const getPaymentURL = (id: string) => `${sandbox.getOrigin('pay')}/checkout/${id}`;

  /** Cancels the bills of cancelled bookings and orders. */
  const updateCancelledTransactions = () => {
    for (const transaction of transactions.values()) {
      // A bill without the `isCancelled` callback is skipped. This runs at each lookup, so
      // `cancel` is called again on a bill that it has already closed and has to bear that.
      const isCancelled = transaction.billDetails.isCancelled?.();
      if (isCancelled) transaction.cancel();
    }
  };
  const getTransactions = () => {
    updateCancelledTransactions();
    return [...transactions.values()];
  };
  const findTransaction = (id = '') => {
    updateCancelledTransactions();
    return transactions.get(id);
  };
  addCheckoutRoutes(sandbox, { findTransaction, findVoucher });
  addPaymentPages(sandbox, findTransaction);

  const requireTransaction = (context: Context) => {
    const transaction = findTransaction(context.req.param('id'));
    if (!transaction) throw httpError(404, 'There is no such bill.');
    return transaction;
  };
  sandbox.control.post('/payments/:id/pay', 'The patient pays a bill outside the app.', (context) => {
    const transaction = requireTransaction(context);
    // A second payment of the same bill ends here with a 409, before `markPaid` could run twice.
    if (transaction.status !== 'pending') throw httpError(409, `This bill is ${transaction.status}.`);
    transaction.markPaid(sandbox.clock.now());
    return context.json(transaction.serialize());
  });
  sandbox.control.post('/payments/:id/cancel', 'Makes an unpaid bill void, or refunds a paid bill.', (context) => {
    const transaction = requireTransaction(context);
    transaction.cancel();
    return context.json(transaction.serialize());
  });

  const createButtons = ({ billDetails: { id }, status }: Transaction): Button[] => {
    // The section below passes only pending and cleared bills, so a bill that is not pending is a
    // paid one. Refund and Void post to the same path, because `cancel` covers both cases.
    if (status !== 'pending') return [{ label: 'Refund', postPath: `/payments/${id}/cancel` }];
    return [
      { label: 'Payment page', url: getPaymentURL(id) },
      { label: 'Pay', postPath: `/payments/${id}/pay` },
      { label: 'Void', postPath: `/payments/${id}/cancel` },
    ];
  };
  sandbox.control.addSection('Payments', ({ account }) =>
    getTransactions()
      .filter(
        ({ billDetails, status }) => billDetails.accountid === account.id && ['pending', 'cleared'].includes(status),
      )
      .map((transaction) => {
        const { billDetails, sums, status } = transaction;
        const statusName = status === 'pending' ? 'unpaid' : 'paid';
        const text = `${billDetails.title}: ${formatPesos(sums.amountDue)}, ${statusName}`;
        return { text, buttons: createButtons(transaction) };
      }),
  );

  return {
    getPaymentURL,
    findTransaction,
    getTransactions,
    createBill(billDetails: BillDetails): Transaction {
      const transaction = new Transaction(billDetails);
      // A bill with an id that is already in the map replaces the earlier one.
      transactions.set(billDetails.id, transaction);
      return transaction;
    },
  };
}
