/*
 * Lets a patient settle a bill in the browser and then return to the app. The routes on the `pay`
 * host find the bill and the payment method by the URL, show the price table with a form, and take
 * the form's answer. Only a successful answer to a pending bill changes it, through `markPaid`;
 * after that the browser is redirected to a page on the `api` host that names the outcome.
 * `createPage` gives these pages their common frame.
 */
import type { Context } from 'hono';
import { html, raw } from 'hono/html';

import type { Sandbox } from '../../sandbox.ts';
import type { Transaction } from './Transaction.ts';

/**
 * The locale is fixed, so the separators do not depend on the machine: 1500 becomes ₱1,500.00.
 */
export const formatPesos = (amount: number) => `₱${amount.toLocaleString('en-US', { minimumFractionDigits: 2 })}`;

/**
 * Each key is at once a button value in the payment form, a path on the `api` host and the name of
 * the default query parameter, so the three have to change together.
 */
const outcomes = {
  success: { title: 'Payment successful', text: 'Thank you. Your payment has been received.' },
  error: { title: 'Payment failed', text: 'The payment was declined. Nothing was charged.' },
  cancel: { title: 'Payment cancelled', text: 'Nothing was charged.' },
};
type Outcome = keyof typeof outcomes;

/**
 * Accepts whatever the form parser returns. A missing field becomes the text "undefined" and is
 * refused, and so are names that objects inherit, such as "constructor".
 */
const isOutcome = (value: unknown): value is Outcome => Object.hasOwn(outcomes, String(value));

/** Adds the payment pages, and the pages that they open after the payment. */
export function addPaymentPages(sandbox: Sandbox, findTransaction: (id?: string) => Transaction | undefined) {
  const createReturnURL = ({ billDetails }: Transaction, outcome: Outcome) => {
    // For a bill without its own query, a declined payment returns to `/error?error=true`. A
    // bill's own `returnQuery` replaces that parameter entirely, whatever the outcome.
    const query = new URLSearchParams(billDetails.returnQuery ?? { [outcome]: 'true' });
    return `${sandbox.getOrigin('api')}/${outcome}?${query}`;
  };

  /**
   * Finds the bill and the payment method by the URL of the payment page. If the URL contains no reference number, the
   * patient pays by card.
   */
  const findPayment = (context: Context) => {
    const transaction = findTransaction(context.req.param('id'));
    const referenceNumber = context.req.param('reference');
    // An unknown reference number leaves `method` undefined, so the patient gets the not-found
    // page and not a card payment.
    const method = referenceNumber ? transaction?.methodsByReference.get(referenceNumber) : 'Card';
    return transaction && method ? { transaction, method } : undefined;
  };
  const notFoundPage = createPage('Not found', html`<p>There is no such payment.</p>`);

  // The first path has no `:reference` and therefore means a card payment. GET and POST share each
  // path, because the form is sent to the address of the page that shows it.
  for (const path of ['/checkout/:id', '/checkout/:id/:reference', '/specialpayment/:id/:reference']) {
    sandbox.host('pay').get(path, (context) => {
      const payment = findPayment(context);
      if (!payment) return context.html(notFoundPage, 404);
      return context.html(createCheckoutPage(payment.transaction, payment.method));
    });
    sandbox.host('pay').post(path, async (context) => {
      const { outcome } = await context.req.parseBody();
      // The empty object allows the destructuring when no payment was found; the next line then
      // answers with 404.
      const { transaction } = findPayment(context) ?? {};
      if (!transaction || !isOutcome(outcome)) return context.html(notFoundPage, 404);
      // Guards against paying twice, for example from two open tabs. Status 303 turns the POST
      // into a GET of the same page, which now shows that the bill is closed.
      if (transaction.status !== 'pending') return context.redirect(context.req.path, 303);
      // The payment time comes from the sandbox's clock, not from the system's. After `error` or
      // `cancel` the bill stays pending and can still be paid.
      if (outcome === 'success') transaction.markPaid(sandbox.clock.now());
      return context.redirect(createReturnURL(transaction, outcome), 303);
    });
  }

  for (const [outcome, { title, text }] of Object.entries(outcomes))
    sandbox
      .host('api')
      .get(`/${outcome}`, (context) => context.html(createPage(title, html`<p>${text}</p>${backToAppButton}`)));
}

/**
 * A button that closes the page after a payment. Before that, the button lets the sandbox open the page's URL in the
 * app, because the URL tells the app which screen to show.
 */
const backToAppButton = raw(`<button class="primary" id="back">Back to Tessaline</button>
<script>
  document.getElementById('back').onclick = async () => {
    await fetch('/control/push/link', { method: 'POST', body: JSON.stringify({ address: location.href }) });
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage('rn_exitWindow');
    else if (window.parent !== window) window.parent.postMessage('rn_exitWindow', '*');
    else window.close();
  };
</script>`);

/**
 * Has no entry for `pending`; `createCheckoutPage` reads it only after checking for that status.
 */
const textsForClosedBills = {
  cleared: 'This bill has been paid.',
  voided: 'This bill is void.',
  refunded: 'This bill was refunded.',
};

/**
 * Creates the page on which the patient pays a bill. If the bill is no longer open, the page only shows the bill's
 * status.
 */
function createCheckoutPage({ billDetails, sums, status }: Transaction, paymentMethod: string) {
  const { subtotal, serviceCharge, redemptions, amountDue } = sums;
  const createRow = (label: string, amount: string) => html`<tr><td>${label}</td><td>${amount}</td></tr>`;
  // The rows stay an array, which the `html` template inserts as markup. Joining them first would
  // give a plain string, and the template would escape its tags.
  const discountRows = redemptions.map(({ voucher, amount }) => createRow(voucher.name, `−${formatPesos(amount)}`));
  // A service charge of zero gets no row. The total must remain the last row, because the style
  // sheet sets the last row in bold under a line.
  const priceTable = html`<table>
        ${createRow('Subtotal', formatPesos(subtotal))}
        ${serviceCharge ? createRow('Service charge', formatPesos(serviceCharge)) : ''}
        ${discountRows}
        ${createRow('Total', formatPesos(amountDue))}
      </table>`;
  // Returning here keeps the buttons off a closed bill and narrows the type of `status` to the
  // keys of the texts.
  if (status !== 'pending')
    return createPage(billDetails.title, html`${priceTable}<p><b>${textsForClosedBills[status]}</b></p>`);

  // The form has no `action`, so it posts to the current URL and thereby keeps the bill id and the
  // reference number.
  const paymentForm = html`<p>Paying with <b>${paymentMethod}</b></p>
    <form method="post">
      <button class="primary" name="outcome" value="success">Pay ${formatPesos(amountDue)}</button>
      <button name="outcome" value="error">Decline the payment</button>
      <button name="outcome" value="cancel">Cancel</button>
    </form>`;
  return createPage(billDetails.title, html`${priceTable}${paymentForm}`);
}

function createPage(title: string, content: unknown) {
  // CSS `width` does not include the padding, so the style subtracts padding and margin on both
  // sides: 2 * (20 + 16) = 72px. On narrow screens this leaves a gap of 16px beside the box.
  const padding = 20;
  const minMargin = 16;
  return html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 0; background: #f3f4f8; font: 16px/1.4 sans-serif; color: #212121 }
  header { padding: 14px 20px; background: #231b3d; color: #fff; font-size: 14px }
  main { max-width: 380px; margin: 20px auto; padding: ${padding}px; width: calc(100% - ${2 * (padding + minMargin)}px); background: #fff; border-radius: 12px }
  h1 { margin: 0 0 12px; font-size: 20px }
  table { width: 100%; border-collapse: collapse }
  td { padding: 6px 0 }
  td + td { text-align: right }
  tr:last-child td { border-top: 1px solid #ddd; font-weight: bold }
  button { width: 100%; margin-top: 10px; padding: 12px; border: 1px solid #c9cbd6; border-radius: 8px; background: none; font: inherit; cursor: pointer }
  .primary { border-color: #5b57c7; background: #5b57c7; color: #fff; font-weight: bold }
</style>
<header><b>Test checkout</b> · no real money moves</header>
<main><h1>${title}</h1>${content}</main>
</html>`;
}
