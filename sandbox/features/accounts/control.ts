import { HTTPException } from 'hono/http-exception';

import type { Control } from '../../control/Control.ts';
import type { AccountsDesk } from './accounts.ts';

/** Reads codes as their receiver would, and ends sessions. */
export function accountControl(control: Control, { book, records, sessions, delivered }: AccountsDesk) {
  const accountOf = (mobilenumber: string) => {
    const account = book.withNumber(mobilenumber);
    if (!account) throw new HTTPException(404, { message: `Nobody has the number ${mobilenumber}.` });
    return account;
  };

  control.get('/codes/:to', 'Tells the last code that went to a mobile number or an e-mail address.', (call) => {
    const sent = delivered.findLast(({ to }) => to === call.req.param('to'));
    return sent ? call.json({ code: sent.code }) : call.json({ message: 'No code went there.' }, 404);
  });

  control.delete('/accounts/:number/sessions', 'Ends every session of the account with this number.', (call) => {
    sessions.end(accountOf(call.req.param('number')));
    return call.json({});
  });

  control.post('/accounts/late', 'An accepted patient’s new record is in her account a moment later.', (call) => {
    records.isLate = true;
    return call.json({});
  });
  control.delete('/accounts/late', 'It is there at once.', (call) => {
    records.isLate = false;
    return call.json({});
  });

  control.section('Sign-in and codes', ({ account }) => [
    ...delivered
      .slice(-5)
      .reverse()
      .map(({ code, to }) => ({ text: `${code} went to ${to}` })),
    {
      text: `${account.firstname} ${account.lastname}, ${account.mobilenumber}`,
      buttons: [{ label: 'End the sessions', delete: `/accounts/${account.mobilenumber}/sessions` }],
    },
    ...[...account.devices].map((address) => ({ text: `Push messages go to ${address}`, isSaid: true })),
  ]);
}
