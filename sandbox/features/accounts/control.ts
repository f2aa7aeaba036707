import type { Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';

import type { Office } from './accounts.ts';

/** Reads codes as their receiver would, and ends sessions. */
export function accountControl(control: Hono, { book, sessions, delivered }: Office) {
  const accountOf = (mobilenumber: string) => {
    const account = book.withNumber(mobilenumber);
    if (!account) throw new HTTPException(404, { message: `Nobody has the number ${mobilenumber}.` });
    return account;
  };

  /** The last code that went to a mobile number or an e-mail address. */
  control.get('/codes/:to', (call) => {
    const sent = delivered.findLast(({ to }) => to === call.req.param('to'));
    return sent ? call.json({ code: sent.code }) : call.json({ message: 'No code went there.' }, 404);
  });

  control.delete('/accounts/:number/sessions', (call) => {
    sessions.end(accountOf(call.req.param('number')));
    return call.json({});
  });
}
