import type { Hono } from 'hono';

import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Account } from './AccountBook.ts';
import type { AccountsDesk } from './accounts.ts';
import { sendClaimCode } from './claims.ts';
import { captchaWanted } from './signIn.ts';

/** Registering a new account. It can be used once its number is proved. */
export function registration(routes: Hono, office: AccountsDesk) {
  const { book, captcha, codes } = office;

  routes.post('/register/:token{.*}', async (call) => {
    const { captchatoken, ...person } = await parseTexts(
      call,
      'captchatoken',
      'mobilenumber',
      'firstname',
      'middlename',
      'lastname',
      'birthdate',
      'email',
    );
    const { mobilenumber, firstname, lastname, email } = person;
    if (!captcha.passes.take(captchatoken)) return call.json(captchaWanted);
    if (!/^\+\d{8,15}$/.test(mobilenumber) || !firstname || !lastname) return call.json({ result: -9 });
    if (book.isTaken(mobilenumber) || (email && book.isTaken(email))) return call.json({ result: -1 });

    const { gender } = await parseBody(call);
    const details = { ...person, gender: typeof gender === 'number' ? gender : undefined };
    const former = book.withNumber(mobilenumber);
    const account = former ? Object.assign(former, details) : book.add(details);
    const { verifytoken } = codes.register.recent(mobilenumber) ?? codes.register.send(mobilenumber, account);
    return call.json({ mobileverifytoken: verifytoken, ...takeAlong(office, account, call.req.param('token')) });
  });
}

/** What becomes of the clinic's record whose link led to the registration. */
function takeAlong(office: AccountsDesk, account: Account, token: string) {
  const record = office.records.find(token);
  const { mobilenumber = '', email = '' } = record?.patient ?? {};
  if (!record || !(mobilenumber || email)) return { result: 2 };
  if (mobilenumber === account.mobilenumber) {
    // The code that opens the account goes to the very number that the clinic noted.
    record.holders.add(account.id);
    return { result: 1 };
  }
  const { verifytoken, parts } = sendClaimCode(office, account, record);
  return { result: 3, claimverifytoken: verifytoken, ...parts };
}
