import type { Hono } from 'hono';

import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Account } from './AccountStore.ts';
import type { AccountServices } from './accounts.ts';
import { sendClaimCode } from './claims.ts';
import { captchaRequiredResponse } from './signIn.ts';

const results = {
  recordClaimed: 1,
  noRecordToClaim: 2,
  /** The patient must also enter a code that was sent to the mobile number or e-mail address in the patient record. */
  recordNeedsCode: 3,
  contactTaken: -1,
  invalid: -9,
};

/** Adds the route for registering an account. The patient can use the account after confirming the mobile number. */
export function addRegistrationRoutes(routes: Hono, services: AccountServices) {
  const { accountStore, captcha, codeStores } = services;

  // If the patient has opened the app with the link of a patient record, the path ends with the token of this record.
  routes.post('/register/:token{.*}', async (context) => {
    const { captchatoken, ...person } = await parseTexts(
      context,
      'captchatoken',
      'mobilenumber',
      'firstname',
      'middlename',
      'lastname',
      'birthdate',
      'email',
    );
    const { mobilenumber, firstname, lastname, email } = person;
    if (!captcha.passes.redeem(captchatoken)) return context.json(captchaRequiredResponse);
    const isValid = /^\+\d{8,15}$/.test(mobilenumber) && firstname && lastname;
    if (!isValid) return context.json({ result: results.invalid });
    const isContactTaken = accountStore.isTaken(mobilenumber) || (email && accountStore.isTaken(email));
    if (isContactTaken) return context.json({ result: results.contactTaken });

    const { gender } = await parseBody(context);
    const details = { ...person, gender: typeof gender === 'number' ? gender : undefined };
    // An earlier registration leaves an unverified account if the patient never confirmed the mobile number.
    const unverifiedAccount = accountStore.findByNumber(mobilenumber);
    const account = unverifiedAccount ? Object.assign(unverifiedAccount, details) : accountStore.add(details);
    const sentCode = codeStores.register.findRecent(mobilenumber) ?? codeStores.register.send(mobilenumber, account);
    const claimResponse = claimRecord(services, account, context.req.param('token'));
    return context.json({ mobileverifytoken: sentCode.verifytoken, ...claimResponse });
  });
}

/**
 * Adds a patient record to the new account if the patient has opened the app with the link of this record. If the
 * record contains another mobile number, only sends a code with which the patient can add the record.
 */
function claimRecord(services: AccountServices, account: Account, recordToken: string) {
  const record = services.recordStore.find(recordToken);
  if (!record) return { result: results.noRecordToClaim };
  // Without a mobile number or e-mail address, nobody can receive the code for the record.
  const hasContact = Boolean(record.patient.mobilenumber || record.patient.email);
  if (!hasContact) return { result: results.noRecordToClaim };
  if (record.patient.mobilenumber === account.mobilenumber) {
    // The record needs no code of its own, because the registration already sends a code to the same number.
    record.claimedBy.add(account.id);
    return { result: results.recordClaimed };
  }
  const { verifytoken, maskedContacts } = sendClaimCode(services, account, record);
  return { result: results.recordNeedsCode, claimverifytoken: verifytoken, ...maskedContacts };
}
