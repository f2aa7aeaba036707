import { HTTPException } from 'hono/http-exception';

import type { Control } from '../../control/Control.ts';
import type { AccountServices } from './accounts.ts';

/**
 * Adds the endpoints with which tests read one-time codes, end sessions, and let new patient records appear in an
 * account one second later.
 */
export function addAccountControl(
  control: Control,
  { accountStore, recordStore, sessions, deliveredCodes }: AccountServices,
) {
  const requireAccount = (mobilenumber: string) => {
    const account = accountStore.findByNumber(mobilenumber);
    if (!account) throw new HTTPException(404, { message: `No account has the mobile number ${mobilenumber}.` });
    return account;
  };

  control.get(
    '/codes/:to',
    'Returns the last code that was sent to a mobile number or an e-mail address.',
    (context) => {
      const lastCode = deliveredCodes.findLast(({ contact }) => contact === context.req.param('to'));
      if (!lastCode) return context.json({ message: 'No code was sent to this contact.' }, 404);
      return context.json({ code: lastCode.code });
    },
  );

  control.delete(
    '/accounts/:number/sessions',
    'Ends all sessions of the account with this mobile number.',
    (context) => {
      sessions.endAll(requireAccount(context.req.param('number')));
      return context.json({});
    },
  );

  control.post(
    '/accounts/late',
    'After a clinic accepts a new patient, the account’s details contain the new patient record one second later.',
    (context) => {
      recordStore.isListingDelayed = true;
      return context.json({});
    },
  );
  control.delete(
    '/accounts/late',
    'After a clinic accepts a new patient, the account’s details contain the new patient record immediately.',
    (context) => {
      recordStore.isListingDelayed = false;
      return context.json({});
    },
  );

  control.addSection('Sign-in and codes', ({ account }) => {
    const newestCodes = deliveredCodes.slice(-5).reverse();
    return [
      ...newestCodes.map(({ code, contact }) => ({ text: `${code} was sent to ${contact}` })),
      {
        text: `${account.firstname} ${account.lastname}, ${account.mobilenumber}`,
        buttons: [{ label: 'End all sessions', deletePath: `/accounts/${account.mobilenumber}/sessions` }],
      },
      ...[...account.devices].map((deviceToken) => ({
        text: `Push messages are sent to the device ${deviceToken}`,
        isIndented: true,
      })),
    ];
  });
}
