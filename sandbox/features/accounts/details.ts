import type { Hono } from 'hono';

import type { detailsResponseSchema } from '@/modules/accounts/schemas';

import { parseTexts } from '../../requestBody.ts';
import { checkResponseType } from '../../responseTypes.ts';
import type { AccountServices } from './accounts.ts';

/** The `result` in the response after the patient has entered a new mobile number or e-mail address. */
const requestResults = { codeSent: 1, invalid: 0, contactTaken: -1 };
/** The `result` in the response after the patient has entered the code that was sent to the new contact. */
const verificationResults = { saved: 1, wrong: 0, expired: -1, contactTaken: -2, unknown: -5 };

export function addDetailsRoutes(
  routes: Hono,
  { accountStore, captcha, codeStores, recordStore, sessions }: AccountServices,
) {
  routes.get('/', (context) => {
    const account = sessions.requireAccount(context);
    const { id, verified, devices, fixedCode, needsNoCode, provedNumbers, ...publicDetails } = account;
    const tokens = recordStore
      .findListed(account)
      .map(({ token, accesstoken }) => ({ token, verified: true, accesstoken }));
    return context.json(checkResponseType<typeof detailsResponseSchema>()({ ...publicDetails, tokens }));
  });

  routes.post('/update', async (context) => {
    const account = sessions.requireAccount(context);
    const newDetails = await parseTexts(context, 'firstname', 'middlename', 'lastname', 'birthdate');
    if (!newDetails.firstname || !newDetails.lastname) return context.json({ result: 0 });
    Object.assign(account, newDetails);
    return context.json({ result: 1 });
  });

  // A new mobile number or e-mail address replaces the old one after the patient has confirmed it with a code.
  for (const { contactType, field } of [
    { contactType: 'mobile', field: 'mobilenumber' },
    { contactType: 'email', field: 'email' },
  ] as const) {
    routes.post(`/requestupdate/${contactType}`, async (context) => {
      const account = sessions.requireAccount(context);
      const { [field]: newContact, updatetoken } = await parseTexts(context, field, 'updatetoken');
      // The app sends the answer token of the captcha, without exchanging it for a pass first.
      const hasSolvedCaptcha = captcha.answerTokens.redeem(updatetoken);
      if (!hasSolvedCaptcha || !newContact) return context.json({ result: requestResults.invalid });
      if (accountStore.isTaken(newContact)) return context.json({ result: requestResults.contactTaken });
      const confirmedData = { account, newContact };
      const { verifytoken } = codeStores[contactType].send(newContact, confirmedData, { code: account.fixedCode });
      return context.json({ result: requestResults.codeSent, verifytoken });
    });

    routes.post(`/verifyupdate/${contactType}`, async (context) => {
      const signedInAccount = sessions.requireAccount(context);
      const { code, verifytoken } = await parseTexts(context, 'code', 'verifytoken');
      const checkResult = codeStores[contactType].check(verifytoken, code);
      if (typeof checkResult === 'string') return context.json({ result: verificationResults[checkResult] });
      const { account, newContact } = checkResult.confirmedData;
      if (account !== signedInAccount) return context.json({ result: verificationResults.unknown });
      if (accountStore.isTaken(newContact, account)) return context.json({ result: verificationResults.contactTaken });
      account[field] = newContact;
      return context.json({ result: verificationResults.saved });
    });
  }

  routes.post('/registerdevice', async (context) => {
    const { deviceid } = await parseTexts(context, 'deviceid');
    sessions.requireAccount(context).devices.add(deviceid);
    return context.json({ result: 1 });
  });

  // Deletes the account.
  routes.post('/unsubscribe', (context) => {
    const account = sessions.requireAccount(context);
    sessions.endAll(account);
    accountStore.remove(account);
    return context.json({ result: 1 });
  });
}
