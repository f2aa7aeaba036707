import type { Hono } from 'hono';

import type { detailsResponseSchema } from '@/modules/accounts/schemas';

import { parseTexts } from '../../requestBody.ts';
import { withKnownFields } from '../../responseTypes.ts';
import type { AccountsDesk } from './accounts.ts';

/** The signed-in person's own details. */
export function details(routes: Hono, { book, captcha, codes, records, sessions }: AccountsDesk) {
  routes.get('/', (call) => {
    const account = sessions.require(call);
    const { id, verified, devices, fixedCode, needsNoCode, provedNumbers, ...shown } = account;
    const tokens = records.listedFor(account).map(({ token, accesstoken }) => ({ token, verified: true, accesstoken }));
    return call.json(withKnownFields<typeof detailsResponseSchema>()({ ...shown, tokens }));
  });

  routes.post('/update', async (call) => {
    const account = sessions.require(call);
    const names = await parseTexts(call, 'firstname', 'middlename', 'lastname', 'birthdate');
    if (!names.firstname || !names.lastname) return call.json({ result: 0 });
    Object.assign(account, names);
    return call.json({ result: 1 });
  });

  for (const [kind, field] of [
    ['mobile', 'mobilenumber'],
    ['email', 'email'],
  ] as const) {
    routes.post(`/requestupdate/${kind}`, async (call) => {
      const account = sessions.require(call);
      const { [field]: contact, updatetoken } = await parseTexts(call, field, 'updatetoken');
      // This call takes the captcha's answer as it is.
      if (!captcha.answers.take(updatetoken) || !contact) return call.json({ result: 0 });
      if (book.isTaken(contact)) return call.json({ result: -1 });
      const { verifytoken } = codes[kind].send(contact, { account, contact }, { code: account.fixedCode });
      return call.json({ result: 1, verifytoken });
    });

    routes.post(`/verifyupdate/${kind}`, async (call) => {
      const caller = sessions.require(call);
      const { code, verifytoken } = await parseTexts(call, 'code', 'verifytoken');
      const checked = codes[kind].check(verifytoken, code);
      if (typeof checked === 'string') return call.json({ result: { wrong: 0, expired: -1, unknown: -5 }[checked] });
      const { account, contact } = checked.purpose;
      if (account !== caller) return call.json({ result: -5 });
      if (book.isTaken(contact, account)) return call.json({ result: -2 });
      account[field] = contact;
      return call.json({ result: 1 });
    });
  }

  routes.post('/registerdevice', async (call) => {
    const { deviceid } = await parseTexts(call, 'deviceid');
    sessions.require(call).devices.add(deviceid);
    return call.json({ result: 1 });
  });

  routes.post('/unsubscribe', (call) => {
    const account = sessions.require(call);
    sessions.end(account);
    book.remove(account);
    return call.json({ result: 1 });
  });
}
