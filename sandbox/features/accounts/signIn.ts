import type { Hono } from 'hono';

import { parseTexts } from '../../requestBody.ts';
import type { Account } from './AccountBook.ts';
import type { AccountsDesk } from './accounts.ts';

/** What a guarded call gets that brings no good captcha pass. */
export const captchaWanted = { status: -9 };

/** Signing in by mobile number and code. A number that was never proved gets a registration's code. */
export function signIn(routes: Hono, { book, captcha, codes, sessions }: AccountsDesk) {
  const codesFor = (account: Account) => (account.verified ? codes.login : codes.register);
  const send = (account: Account) => codesFor(account).send(account.mobilenumber, account, { code: account.fixedCode });

  routes.post('/login', async (call) => {
    const { mobilenumber, captchatoken } = await parseTexts(call, 'mobilenumber', 'captchatoken');
    if (!captcha.passes.take(captchatoken)) return call.json(captchaWanted);
    const account = book.withNumber(mobilenumber);
    if (!account) return call.json({ result: 0 });
    if (account.needsNoCode) return call.json({ result: 5, accesstoken: sessions.start(account) });
    const recent = codesFor(account).recent(mobilenumber);
    const { verifytoken } = recent ?? send(account);
    return call.json({ result: account.verified ? (recent ? -1 : 1) : 2, verifytoken });
  });

  for (const kind of ['login', 'register'] as const) {
    routes.post(`/${kind}/resend`, async (call) => {
      const { mobilenumber, captchatoken } = await parseTexts(call, 'mobilenumber', 'captchatoken');
      if (!captcha.passes.take(captchatoken)) return call.json(captchaWanted);
      const account = book.withNumber(mobilenumber);
      if (!account || (kind === 'register' && account.verified)) return call.json({ result: 0 });
      if (codesFor(account).recent(mobilenumber)) return call.json({ result: -1 });
      return call.json({
        result: account.verified || kind === 'register' ? 1 : 2,
        verifytoken: send(account).verifytoken,
      });
    });

    routes.post(`/${kind}/verify`, async (call) => {
      const { code, verifytoken } = await parseTexts(call, 'code', 'verifytoken');
      const checked = codes[kind].check(verifytoken, code);
      if (typeof checked === 'string') return call.json({ result: checked === 'expired' ? -1 : 0 });
      const account = checked.purpose;
      account.verified = true;
      sessions.find(call)?.provedNumbers.add(account.mobilenumber);
      return call.json({ result: 1, accesstoken: sessions.start(account) });
    });
  }
}
