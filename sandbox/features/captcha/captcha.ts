/*
 * Runs a two-step exchange over two stores of one-time tokens: the challenge page fetches a
 * short-lived answer token, and the validate endpoint trades it for a longer-lived pass. Both
 * stores are returned so that other features can check or redeem them. The control endpoints skip
 * the challenge, or choose how the next one ends.
 */
import { minuteMs } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { challengePage } from './challengePage.ts';
import { OneTimeTokens } from './OneTimeTokens.ts';

const possibleOutcomes = ['token', 'cancel', 'expired', 'error'];

/**
 * The captcha service. When the patient solves the challenge, the page returns an answer token. The app exchanges this
 * token for a pass, and sends the pass with the protected request. A few endpoints take the answer token itself.
 */
export function captchaFeature(sandbox: Sandbox) {
  // Expiry follows the sandbox clock, so moving that clock forward by two minutes already
  // invalidates an unused answer token.
  const answerTokens = new OneTimeTokens(sandbox.clock, 2 * minuteMs);
  const passes = new OneTimeTokens(sandbox.clock, 10 * minuteMs);
  let nextOutcome = 'token';

  const routes = sandbox.host('captcha');
  routes.get('/', (context) => context.html(challengePage));
  routes.post('/answers', (context) => {
    const outcome = context.req.query('sitekey') ? nextOutcome : 'error';
    // A chosen outcome applies to one request. After "expired" is set, the first request gets
    // "expired" and the next gets a token. A request without `sitekey` gets "error" and also uses
    // up the choice.
    nextOutcome = 'token';
    return context.json(outcome === 'token' ? { kind: outcome, token: answerTokens.issue() } : { kind: outcome });
  });

  sandbox.host('api').post('/api/patient/account/login/validate', async (context) => {
    const { captchatoken } = await parseTexts(context, 'captchatoken');
    // Redeeming deletes the token, so sending the same one again gives 403.
    const isValid = answerTokens.redeem(captchatoken);
    return isValid ? context.json({ token: passes.issue() }) : context.json({}, 403);
  });

  sandbox.control.post(
    '/captcha',
    'Solves a captcha. Returns the `answer` token of the challenge page, and a `pass`.',
    (context) => context.json({ answer: answerTokens.issue(), pass: passes.issue() }),
  );
  sandbox.control.post(
    '/captcha/next',
    `Sets the outcome of the next captcha. \`kind\` is one of: ${possibleOutcomes.join(', ')}.`,
    async (context) => {
      const { kind } = await parseTexts(context, 'kind');
      if (!possibleOutcomes.includes(kind))
        throw httpError(400, `The kind must be one of: ${possibleOutcomes.join(', ')}.`);
      nextOutcome = kind;
      return context.json({});
    },
  );

  return { answerTokens, passes };
}
