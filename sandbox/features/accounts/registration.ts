import type { Hono } from 'hono';

import { fieldsOf, textsOf } from '../../fields.ts';
import type { Office } from './accounts.ts';
import { captchaWanted } from './signIn.ts';

/** Registering a new account. It can be used once its number is proved. */
export function registration(routes: Hono, { book, captcha, codes }: Office) {
  routes.post('/register/:token{.*}', async (call) => {
    const { captchatoken, ...person } = await textsOf(
      call,
      'captchatoken',
      'mobilenumber',
      'firstname',
      'middlename',
      'lastname',
      'birthdate',
      'email',
    );
    const { gender } = await fieldsOf(call);
    if (!captcha.passes.take(captchatoken)) return call.json(captchaWanted);
    if (!/^\+\d{8,15}$/.test(person.mobilenumber) || !person.firstname || !person.lastname)
      return call.json({ result: -9 });
    if ([person.mobilenumber, person.email].some((contact) => contact && book.isTaken(contact)))
      return call.json({ result: -1 });

    const former = book.withNumber(person.mobilenumber);
    const details = { ...person, gender: typeof gender === 'number' ? gender : undefined };
    const account = former ? Object.assign(former, details) : book.add(details);
    const { verifytoken } =
      codes.register.recent(person.mobilenumber) ?? codes.register.send(person.mobilenumber, account);
    return call.json({ result: 2, mobileverifytoken: verifytoken });
  });
}
