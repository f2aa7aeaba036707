import type { Context, Hono } from 'hono';

import { parseTexts } from '../../requestBody.ts';
import type { PatientRecord } from '../records/RecordBook.ts';
import type { Account } from './AccountBook.ts';
import type { AccountsDesk } from './accounts.ts';

/** Where a claim's code goes, as far as the patient is told. */
const partsOf = ({ patient: { mobilenumber, email } }: PatientRecord) => ({
  ...(mobilenumber && { partialnum: mobilenumber.slice(-4) }),
  ...(email && { partialemail: email.replace(/(?<=.).*(?=@)/, '***') }),
});

/** Sends the code that proves the right to a record, unless one is on its way. */
export function sendClaimCode({ codes }: AccountsDesk, account: Account, record: PatientRecord) {
  const { mobilenumber, email } = record.patient;
  const to = mobilenumber || email;
  const about = `${account.id} ${record.token}`;
  const recent = codes.claim.recent(to, about);
  const { verifytoken } = recent ?? codes.claim.send(to, { account, record }, { about, code: account.fixedCode });
  return { isNew: !recent, verifytoken, parts: partsOf(record) };
}

/** Claiming a clinic's record for the account, with a code that goes to the contact which the clinic noted. */
export function claims(routes: Hono, office: AccountsDesk) {
  const { captcha, codes, records, sessions } = office;

  /** The claimed record, or the result that says why it can't be claimed. */
  const judge = (account: Account | undefined, token: string): PatientRecord | number => {
    const record = records.find(token);
    if (!account) return -5;
    if (!record) return -9;
    if (record.holders.has(account.id)) return 3;
    return record.patient.mobilenumber || record.patient.email ? record : -7;
  };
  const open = async (call: Context) => {
    const { patienttoken, captchatoken } = await parseTexts(call, 'patienttoken', 'captchatoken');
    const account = sessions.find(call);
    return { account, captchatoken, judged: judge(account, patienttoken) };
  };

  // The request that follows carries the same pass, so checking leaves it good.
  routes.post('/claim/check', async (call) => {
    const { captchatoken, judged } = await open(call);
    if (!captcha.passes.holds(captchatoken)) return call.json({ result: 0 });
    return call.json({ result: typeof judged === 'number' ? judged : 1 });
  });

  routes.post('/claim/request', async (call) => {
    const { account, captchatoken, judged } = await open(call);
    if (!captcha.passes.take(captchatoken)) return call.json({ result: 0 });
    if (typeof judged === 'number' || !account) return call.json({ result: judged });
    const { isNew, verifytoken, parts } = sendClaimCode(office, account, judged);
    return call.json({ result: isNew ? 1 : 2, claimverifytoken: verifytoken, ...parts });
  });

  routes.post('/claim/resend', async (call) => {
    const { account, captchatoken, judged } = await open(call);
    if (!captcha.passes.take(captchatoken)) return call.json({ result: 0 });
    if (typeof judged === 'number' || !account) return call.json({ result: judged });
    const { isNew, verifytoken, parts } = sendClaimCode(office, account, judged);
    return call.json(isNew ? { result: 1, verifytoken, ...parts } : { result: -1 });
  });

  routes.post('/claim/verify', async (call) => {
    const caller = sessions.require(call);
    const { code, verifytoken } = await parseTexts(call, 'code', 'verifytoken');
    const checked = codes.claim.check(verifytoken, code);
    if (typeof checked === 'string') return call.json({ result: { wrong: 0, expired: -1, unknown: -2 }[checked] });
    const { account, record } = checked.purpose;
    if (account !== caller) return call.json({ result: -2 });
    record.holders.add(account.id);
    return call.json({ result: 1, token: record.token, accesstoken: record.accesstoken });
  });

  routes.post('/invitecode', async (call) => {
    const { code } = await parseTexts(call, 'code');
    sessions.require(call);
    const record = records.withInvite(code);
    return call.json(record ? { result: 1, token: record.token } : { result: 0 });
  });

  routes.delete('/token/:token', (call) => {
    const { id } = sessions.require(call);
    const gone = records.find(call.req.param('token'))?.holders.delete(id);
    return call.json({ result: gone ? 1 : -1 });
  });
}
