import type { Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { fieldsOf } from '../../fields.ts';
import type { Office } from './accounts.ts';

/** Reads codes as their receiver would, makes accounts and ends sessions. */
export function accountControl(control: Hono, { book, sessions, delivered }: Office) {
  const accountOf = (mobilenumber: string) => {
    const account = book.withNumber(mobilenumber);
    if (!account) throw new HTTPException(404, { message: `Nobody has the number ${mobilenumber}.` });
    return account;
  };
  let made = 0;

  /** The last code that went to a mobile number or an e-mail address. */
  control.get('/codes/:to', (call) => {
    const sent = delivered.findLast(({ to }) => to === call.req.param('to'));
    return sent ? call.json({ code: sent.code }) : call.json({ message: 'No code went there.' }, 404);
  });

  /** A new account that is signed in, for a test that wants one of its own. Any detail of it can be given. */
  control.post('/accounts', async (call) => {
    made += 1;
    const account = book.add({
      mobilenumber: `+63917556${String(made).padStart(4, '0')}`,
      verified: true,
      firstname: 'Liza',
      lastname: 'Reyes',
      birthdate: '1990-07-02',
      gender: 1,
      ...(await fieldsOf(call)),
    });
    return call.json({
      mobilenumber: account.mobilenumber,
      accountid: account.id,
      accesstoken: sessions.start(account),
    });
  });

  control.delete('/accounts/:number/sessions', (call) => {
    sessions.end(accountOf(call.req.param('number')));
    return call.json({});
  });
}
