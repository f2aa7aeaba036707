/*
 * Serves the checkout pages on the `pay` host and the result pages on the `api` host. A GET shows
 * the bill with a form of three buttons; the form's POST finds the same bill again, clears it if
 * the outcome is `success`, and redirects to the result page of that outcome. The result page has
 * a button that leads back to the app. Nothing is stored here: the bill's own status decides
 * whether the form appears and whether a POST has any effect.
 */
import type { Context } from 'hono';
import { html, raw } from 'hono/html';

import type { Sandbox } from '../../sandbox.ts';
import type { Transaction } from './Transaction.ts';

/**
 * An amount is in pesos, with centavos as the fraction: 1234.5 becomes ₱1,234.50.
 */
export const pesos = (amount: number) => `₱${amount.toLocaleString('en-US', { minimumFractionDigits: 2 })}`;

/**
 * The keys are used in three places: as the values of the form's buttons, as the paths on the
 * `api` host, and as the default query parameter. Renaming one changes the URLs that the app
 * receives.
 */
const outcomes = {
  success: ['Payment successful', 'Thank you. Your payment has been received.'],
  error: ['Payment failed', 'The payment was declined. Nothing was charged.'],
  cancel: ['Payment cancelled', 'Nothing was charged.'],
};
type Outcome = keyof typeof outcomes;

/** The page on which one pays, and the one on the API's site to which it leads back. */
export function pageRoutes(sandbox: Sandbox, find: (id?: string) => Transaction | undefined) {
  // Without a `returnQuery`, success leads to `/success?success=true`. With one, the query is the
  // same for each outcome and only the path tells them apart.
  const returnLink = ({ charge }: Transaction, outcome: Outcome) =>
    `${sandbox.origin('api')}/${outcome}?${new URLSearchParams(charge.returnQuery ?? { [outcome]: 'true' })}`;

  /** Without a reference it is the bill's own page, which takes a card. */
  const paymentIn = (call: Context) => {
    const transaction = find(call.req.param('id'));
    const reference = call.req.param('reference');
    // A reference that the bill does not know gives no method, so the request ends as not found
    // instead of falling back to the card.
    const method = reference ? transaction?.attempts.get(reference) : 'Card';
    return transaction && method ? { transaction, method } : undefined;
  };
  const missing = page('Not found', html`<p>There is no such payment.</p>`);

  for (const path of ['/checkout/:id', '/checkout/:id/:reference', '/specialpayment/:id/:reference']) {
    sandbox.host('pay').get(path, (call) => {
      const payment = paymentIn(call);
      return payment ? call.html(checkoutPage(payment.transaction, payment.method)) : call.html(missing, 404);
    });
    sandbox.host('pay').post(path, async (call) => {
      const { outcome } = await call.req.parseBody();
      const { transaction } = paymentIn(call) ?? {};
      // `String` turns a missing field into "undefined", which is no key. `Object.hasOwn` also
      // refuses inherited names such as "toString", which the `in` operator would accept.
      if (!transaction || !Object.hasOwn(outcomes, String(outcome))) return call.html(missing, 404);
      // A form sent again from an old tab must not clear the bill twice. The 303 makes the browser
      // load the same address with GET, which shows the bill's status.
      if (transaction.status !== 'pending') return call.redirect(call.req.path, 303);
      // The other two outcomes leave the bill pending, so the patient can open the page again and
      // pay.
      if (outcome === 'success') transaction.clear(sandbox.clock.now());
      return call.redirect(returnLink(transaction, outcome as Outcome), 303);
    });
  }

  for (const [outcome, [title = '', text]] of Object.entries(outcomes))
    sandbox.host('api').get(`/${outcome}`, (call) => call.html(page(title, html`<p>${text}</p>${backToApp}`)));
}

/** A phone hands this page's address to the app by itself. In a browser the button does, and closes the tab or frame. */
const backToApp = raw(`<button class="main" id="back">Back to Tessaline</button>
<script>
  document.getElementById('back').onclick = async () => {
    await fetch('/control/push/link', { method: 'POST', body: JSON.stringify({ address: location.href }) });
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage('rn_exitWindow');
    else if (window.parent !== window) window.parent.postMessage('rn_exitWindow', '*');
    else window.close();
  };
</script>`);

/**
 * There is no text for `pending`, so this may only be indexed after that status is ruled out, as
 * the checkout page does.
 */
const closed = {
  cleared: 'This bill has been paid.',
  voided: 'This bill is void.',
  refunded: 'This bill was refunded.',
};

/**
 * The service charge row is left out when the charge is zero, and each redemption gets its own row
 * with a minus sign before the amount.
 */
function checkoutPage({ charge, sums, status }: Transaction, method: string) {
  const row = (label: string, amount: string) => html`<tr><td>${label}</td><td>${amount}</td></tr>`;
  const choice = html`<p>Paying with <b>${method}</b></p>
    <form method="post">
      <button class="main" name="outcome" value="success">Pay ${pesos(sums.due)}</button>
      <button name="outcome" value="error">Decline the payment</button>
      <button name="outcome" value="cancel">Cancel</button>
    </form>`;
  return page(
    charge.title,
    html`<table>
        ${row('Subtotal', pesos(sums.subtotal))}
        ${sums.serviceCharge ? row('Service charge', pesos(sums.serviceCharge)) : ''}
        ${sums.redemptions.map(({ item, amount }) => row(item.name, `−${pesos(amount)}`))}
        ${row('Total', pesos(sums.due))}
      </table>
      ${status === 'pending' ? choice : html`<p><b>${closed[status]}</b></p>`}`,
  );
}

/**
 * The `html` template escapes plain strings such as the title, while content made with `html` or
 * `raw` goes in as markup. The 72px are twice the 20px of padding plus 16px of margin on each
 * side: on a screen 360px wide the content gets 288px and the box 328px, which leaves 16px on both
 * sides.
 */
const page = (title: string, content: unknown) => html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 0; background: #f3f4f8; font: 16px/1.4 sans-serif; color: #212121 }
  header { padding: 14px 20px; background: #231b3d; color: #fff; font-size: 14px }
  main { max-width: 380px; margin: 20px auto; padding: 20px; width: calc(100% - 72px); background: #fff; border-radius: 12px }
  h1 { margin: 0 0 12px; font-size: 20px }
  table { width: 100%; border-collapse: collapse }
  td { padding: 6px 0 }
  td + td { text-align: right }
  tr:last-child td { border-top: 1px solid #ddd; font-weight: bold }
  button { width: 100%; margin-top: 10px; padding: 12px; border: 1px solid #c9cbd6; border-radius: 8px; background: none; font: inherit; cursor: pointer }
  .main { border-color: #5b57c7; background: #5b57c7; color: #fff; font-weight: bold }
</style>
<header><b>Test checkout</b> · no real money moves</header>
<main><h1>${title}</h1>${content}</main>
</html>`;
