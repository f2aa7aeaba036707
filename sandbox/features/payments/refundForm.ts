import type { Sandbox } from '../../sandbox.ts';

const path = '/forms/refund-request-owo1ls-1';
const billKey = 'd381bb6a-d105-4033-bfa8-c2e28a712456';

const page = (body: string) => `<!doctype html><html lang="en">
  <meta name="viewport" content="width=device-width"><title>Refund Request</title>
  <main style="font: 15px/1.5 sans-serif; padding: 4px 20px"><h1 style="font-size: 22px">Refund Request</h1>
  ${body}</main>`;

/** The outside form for refunds. Anybody can claim to be anybody there, so it takes note and refunds nothing. */
export function refundForm(sandbox: Sandbox) {
  const requests: { bill: string; reason: string }[] = [];
  const site = sandbox.host('site');

  site.get(path, (call) =>
    call.html(
      page(`<form method="post"><label>Why do you ask for a refund?<br><textarea name="reason" rows="4"></textarea>
        </label><p><button>Send</button></form>`),
    ),
  );
  site.post(path, async (call) => {
    const { reason = '' } = await call.req.parseBody();
    requests.push({ bill: call.req.query(billKey) ?? '', reason: String(reason) });
    return call.html(page('<p>Thank you. We have your request.</p>'));
  });
  sandbox.control.get('/refund-requests', 'The refunds that were asked for by the form.', (call) =>
    call.json(requests),
  );
}
