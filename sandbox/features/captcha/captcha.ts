import { minute } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { challengePage } from './page.ts';
import { Tickets } from './Tickets.ts';

/**
 * The check that a person sits before the app. The challenge page gives an answer; the app has the API exchange it for
 * a pass, which goes along with the guarded call. A few calls take the answer itself.
 */
export function captcha(sandbox: Sandbox) {
  const answers = new Tickets(sandbox.clock, 2 * minute);
  const passes = new Tickets(sandbox.clock, 10 * minute);
  let nextOutcome = 'token';

  const host = sandbox.host('captcha');
  host.get('/', (call) => call.html(challengePage));
  host.post('/answers', (call) => {
    const kind = call.req.query('sitekey') ? nextOutcome : 'error';
    nextOutcome = 'token';
    return call.json(kind === 'token' ? { kind, token: answers.issue() } : { kind });
  });

  sandbox.host('api').post('/api/patient/account/login/validate', async (call) => {
    const { captchatoken } = await parseTexts(call, 'captchatoken');
    return answers.take(captchatoken) ? call.json({ token: passes.issue() }) : call.json({}, 403);
  });

  sandbox.control.post(
    '/captcha',
    'Passes the challenge at once: gives the answer that its page would give, and a pass.',
    (call) => call.json({ answer: answers.issue(), pass: passes.issue() }),
  );
  sandbox.control.post('/captcha/next', 'The next challenge ends as `kind`: "expired" or "error".', async (call) => {
    const { kind } = await parseTexts(call, 'kind');
    if (!['token', 'cancel', 'expired', 'error'].includes(kind)) throw httpError(400, 'No challenge ends like that.');
    nextOutcome = kind;
    return call.json({});
  });

  return { answers, passes };
}
