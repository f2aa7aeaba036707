import type { Context, Hono } from 'hono';

import { parseTexts } from '../../requestBody.ts';
import type { PatientRecord } from '../records/RecordStore.ts';
import type { Account } from './AccountStore.ts';
import type { AccountServices } from './accounts.ts';

const results = {
  succeeded: 1,
  codeSentBefore: 2,
  alreadyClaimed: 3,
  captchaRequired: 0,
  notSignedIn: -5,
  noContact: -7,
  unknownRecord: -9,
  resentTooEarly: -1,
};

/**
 * Returns parts of the record's mobile number and e-mail address, because the patient hasn't proved their identity yet.
 */
const maskContacts = ({ patient: { mobilenumber, email } }: PatientRecord) => ({
  ...(mobilenumber && { partialnum: mobilenumber.slice(-4) }),
  ...(email && { partialemail: email.replace(/(?<=.).*(?=@)/, '***') }),
});

/**
 * Sends the code with which a patient claims a record (proves that the record is their own). Sends no new code within a
 * minute after the last one.
 */
export function sendClaimCode({ codeStores }: AccountServices, account: Account, record: PatientRecord) {
  const contact = record.patient.mobilenumber || record.patient.email;
  // Several records can contain the same mobile number or e-mail address. Each record needs its own code.
  const requestKey = `${account.id} ${record.token}`;
  const recentCode = codeStores.claimRecord.findRecent(contact, requestKey);
  // The sample patient always gets the same code. Other accounts have no `fixedCode`, and get a random one.
  const { verifytoken } =
    recentCode ?? codeStores.claimRecord.send(contact, { account, record }, { requestKey, code: account.fixedCode });
  return { isNewCode: !recentCode, verifytoken, maskedContacts: maskContacts(record) };
}

/**
 * Adds the routes for claiming a patient record. The patient must enter a code that is sent to the mobile number or
 * e-mail address in the record. The record is then added to the patient's account.
 */
export function addClaimRoutes(routes: Hono, services: AccountServices) {
  const { captcha, codeStores, recordStore, sessions } = services;

  /** Returns the patient record if the account can add it, or the `result` of the error response. */
  const checkClaim = (account: Account | undefined, recordToken: string) => {
    const record = recordStore.find(recordToken);
    if (!account) return { errorResult: results.notSignedIn };
    if (!record) return { errorResult: results.unknownRecord };
    if (record.claimedBy.has(account.id)) return { errorResult: results.alreadyClaimed };
    const hasContact = Boolean(record.patient.mobilenumber || record.patient.email);
    return hasContact ? { account, record } : { errorResult: results.noContact };
  };
  const parseClaim = async (context: Context) => {
    const { patienttoken, captchatoken } = await parseTexts(context, 'patienttoken', 'captchatoken');
    return { captchatoken, claim: checkClaim(sessions.findAccount(context), patienttoken) };
  };

  routes.post('/claim/check', async (context) => {
    const { captchatoken, claim } = await parseClaim(context);
    // Use `isValid`, which doesn't use up the captcha pass. The app sends the same pass again with the claim request.
    if (!captcha.passes.isValid(captchatoken)) return context.json({ result: results.captchaRequired });
    return context.json({ result: claim.errorResult ?? results.succeeded });
  });

  routes.post('/claim/request', async (context) => {
    const { captchatoken, claim } = await parseClaim(context);
    if (!captcha.passes.redeem(captchatoken)) return context.json({ result: results.captchaRequired });
    if (!claim.record) return context.json({ result: claim.errorResult });
    const { isNewCode, verifytoken, maskedContacts } = sendClaimCode(services, claim.account, claim.record);
    const result = isNewCode ? results.succeeded : results.codeSentBefore;
    return context.json({ result, claimverifytoken: verifytoken, ...maskedContacts });
  });

  routes.post('/claim/resend', async (context) => {
    const { captchatoken, claim } = await parseClaim(context);
    if (!captcha.passes.redeem(captchatoken)) return context.json({ result: results.captchaRequired });
    if (!claim.record) return context.json({ result: claim.errorResult });
    const { isNewCode, verifytoken, maskedContacts } = sendClaimCode(services, claim.account, claim.record);
    if (!isNewCode) return context.json({ result: results.resentTooEarly });
    return context.json({ result: results.succeeded, verifytoken, ...maskedContacts });
  });

  routes.post('/claim/verify', async (context) => {
    const signedInAccount = sessions.requireAccount(context);
    const { code, verifytoken } = await parseTexts(context, 'code', 'verifytoken');
    const errorResults = { wrong: 0, expired: -1, unknown: -2 };
    const checkResult = codeStores.claimRecord.check(verifytoken, code);
    if (typeof checkResult === 'string') return context.json({ result: errorResults[checkResult] });
    const { account, record } = checkResult.confirmedData;
    if (account !== signedInAccount) return context.json({ result: errorResults.unknown });
    record.claimedBy.add(account.id);
    return context.json({ result: results.succeeded, token: record.token, accesstoken: record.accesstoken });
  });

  routes.post('/invitecode', async (context) => {
    const { code } = await parseTexts(context, 'code');
    sessions.requireAccount(context);
    const record = recordStore.findByInviteCode(code);
    return context.json(record ? { result: 1, token: record.token } : { result: 0 });
  });

  routes.delete('/token/:token', (context) => {
    const account = sessions.requireAccount(context);
    const record = recordStore.find(context.req.param('token'));
    const isRemoved = record?.claimedBy.delete(account.id);
    return context.json({ result: isRemoved ? 1 : -1 });
  });
}
