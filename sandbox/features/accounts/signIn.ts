/*
 * Signs a patient in by mobile number, with a code that is sent and then checked. A request for a
 * code first redeems a captcha pass, then finds the account and returns a verifytoken. The verify
 * route exchanges this token and the code for an access token. Accounts that aren't verified yet
 * use the register codes, so signing in can also finish a registration.
 */
import type { Hono } from 'hono';

import { parseTexts } from '../../requestBody.ts';
import type { Account } from './AccountStore.ts';
import type { AccountServices } from './accounts.ts';

/**
 * Has -9 in `status`, not in `result`, which keeps it apart from the result -9 that registration
 * returns for invalid input.
 */
export const captchaRequiredResponse = { status: -9 };

const results = {
  failed: 0,
  succeeded: 1,
  /** The patient has never completed the registration, so the code also confirms the mobile number. */
  numberNotVerified: 2,
  signedInWithoutCode: 5,
  codeSentRecently: -1,
  codeExpired: -1,
};

export function addSignInRoutes(routes: Hono, { accountStore, captcha, codeStores, sessions }: AccountServices) {
  // An unverified account that calls /login/resend gets a register code, which /login/verify can't
  // find among the login codes. Result 2 marks this case.
  const getCodes = (account: Account) => (account.verified ? codeStores.login : codeStores.register);
  const findRecentCode = (account: Account) => getCodes(account).findRecent(account.mobilenumber);
  const sendCode = (account: Account) =>
    getCodes(account).send(account.mobilenumber, account, { code: account.fixedCode });

  routes.post('/login', async (context) => {
    const { mobilenumber, captchatoken } = await parseTexts(context, 'mobilenumber', 'captchatoken');
    if (!captcha.passes.redeem(captchatoken)) return context.json(captchaRequiredResponse);
    const account = accountStore.findByNumber(mobilenumber);
    if (!account) return context.json({ result: results.failed });
    if (account.needsNoCode) {
      return context.json({ result: results.signedInWithoutCode, accesstoken: sessions.start(account) });
    }

    const recentCode = findRecentCode(account);
    const { verifytoken } = recentCode ?? sendCode(account);
    if (!account.verified) return context.json({ result: results.numberNotVerified, verifytoken });
    return context.json({ result: recentCode ? results.codeSentRecently : results.succeeded, verifytoken });
  });

  for (const codeType of ['login', 'register'] as const) {
    routes.post(`/${codeType}/resend`, async (context) => {
      const { mobilenumber, captchatoken } = await parseTexts(context, 'mobilenumber', 'captchatoken');
      if (!captcha.passes.redeem(captchatoken)) return context.json(captchaRequiredResponse);
      const account = accountStore.findByNumber(mobilenumber);
      // Without this check, a verified account would get a login code here, but /register/verify
      // looks among the register codes.
      const isAlreadyRegistered = codeType === 'register' && account?.verified;
      if (!account || isAlreadyRegistered) return context.json({ result: results.failed });
      if (findRecentCode(account)) return context.json({ result: results.codeSentRecently });

      const { verifytoken } = sendCode(account);
      const mustVerifyNumber = codeType === 'login' && !account.verified;
      return context.json({ result: mustVerifyNumber ? results.numberNotVerified : results.succeeded, verifytoken });
    });

    routes.post(`/${codeType}/verify`, async (context) => {
      const { code, verifytoken } = await parseTexts(context, 'code', 'verifytoken');
      // The request contains no mobile number, so the account comes from the data that was stored
      // with the code. Failures are strings, so both string checks must come before
      // `confirmedData` is read.
      const checkResult = codeStores[codeType].check(verifytoken, code);
      if (checkResult === 'expired') return context.json({ result: results.codeExpired });
      if (typeof checkResult === 'string') return context.json({ result: results.failed });

      const account = checkResult.confirmedData;
      account.verified = true;
      // If the patient is signed in to another account, that account is now allowed to book for the owner of this
      // mobile number.
      sessions.findAccount(context)?.provedNumbers.add(account.mobilenumber);
      return context.json({ result: results.succeeded, accesstoken: sessions.start(account) });
    });
  }
}
