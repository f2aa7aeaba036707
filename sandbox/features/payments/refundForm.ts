import type { Sandbox } from '../../sandbox.ts';

const formPath = '/forms/refund-request-owo1ls-1';
/** The name of the query parameter that contains the id of the bill. */
const billParameter = 'd381bb6a-d105-4033-bfa8-c2e28a712456';

const createPage = (body: string) => `<!doctype html><html lang="en">
  <meta name="viewport" content="width=device-width"><title>Refund Request</title>
  <main style="font: 15px/1.5 sans-serif; padding: 4px 20px"><h1 style="font-size: 22px">Refund Request</h1>
  ${body}</main>`;

/**
 * Adds the external form for refund requests. The form only stores requests and never refunds money, because anybody
 * can submit the form.
 */
export function refundFormFeature(sandbox: Sandbox) {
  const refundRequests: { bill: string; reason: string }[] = [];
  const site = sandbox.host('site');

  // The form has no `action`, so browsers send it to the URL of the page, which contains the id of the bill.
  site.get(formPath, (context) =>
    context.html(
      createPage(`<form method="post"><label>Why do you ask for a refund?<br><textarea name="reason" rows="4"></textarea>
        </label><p><button>Send</button></form>`),
    ),
  );
  site.post(formPath, async (context) => {
    const { reason = '' } = await context.req.parseBody();
    refundRequests.push({ bill: context.req.query(billParameter) ?? '', reason: String(reason) });
    return context.html(createPage('<p>Thank you. We have your request.</p>'));
  });
  sandbox.control.get('/refund-requests', 'Lists the refund requests that patients have sent.', (context) =>
    context.json(refundRequests),
  );
}
