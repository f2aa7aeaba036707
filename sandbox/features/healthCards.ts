import type { Context } from 'hono';

import { parseTexts } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';
import type { Account } from './accounts/AccountStore.ts';
import { accountFeature } from './accounts/accounts.ts';
import { samplePatientFeature } from './samplePatients/samplePatients.ts';

/** A patient's membership at an insurer. */
type Membership = {
  /** The confirmation code is sent to the mobile number of this account. */
  member: Account;
  /** Identifies the insurer. */
  partnercode: string;
  memberid: string;
  /** The signed-in account to which the patient adds the health card. Missing if the patient signs in with the card. */
  claimingAccount?: Account;
};

const results = { succeeded: 1, failed: -1, captchaRequired: -2 };

/** Returns an account's member id, which is the same at all insurers: M5550150 for the number +639175550150. */
const getMemberId = ({ mobilenumber }: Account) => `M${mobilenumber.slice(-7)}`;

/**
 * Adds the endpoints for signing in with a health card, and for adding a health card to an account. In both cases, the
 * patient enters a code that is sent to the mobile number of the insurer's member.
 */
export function healthCardFeature(sandbox: Sandbox) {
  const { captcha, createCodeStore, sessions } = sandbox.getFeature(accountFeature);
  const members = new Map<string, Account>();
  sandbox.getFeature(samplePatientFeature).forEachFamily(({ account }) => members.set(getMemberId(account), account));

  const codeStores = { signIn: createCodeStore<Membership>(), claim: createCodeStore<Membership>() };
  type CodeType = keyof typeof codeStores;
  const routes = sandbox.host('api').basePath('/api/patient/hmoregister');

  const sendCode = async (context: Context, codeType: CodeType, claimingAccount?: Account) => {
    const { memberid, partnercode, captchatoken } = await parseTexts(
      context,
      'memberid',
      'partnercode',
      'captchatoken',
    );
    const member = members.get(memberid);
    if (!captcha.passes.redeem(captchatoken)) return context.json({ result: results.captchaRequired });
    if (!member || !partnercode) return context.json({ result: results.failed });
    const membership = { member, partnercode, memberid, claimingAccount };
    const { verifytoken } = codeStores[codeType].send(member.mobilenumber, membership, { code: member.fixedCode });
    return context.json({ result: results.succeeded, verifytoken });
  };
  /** Returns the membership that a code confirms, or undefined if the code is invalid. */
  const checkCode = async (context: Context, codeType: CodeType): Promise<Membership | undefined> => {
    const { code, verifytoken } = await parseTexts(context, 'code', 'verifytoken');
    const checkResult = codeStores[codeType].check(verifytoken, code);
    return typeof checkResult === 'string' ? undefined : checkResult.confirmedData;
  };
  const addMembership = (account: Account, { partnercode, memberid }: Membership) => {
    const otherIds = (account.partnerhmo[partnercode] ?? []).filter((id) => id !== memberid);
    account.partnerhmo[partnercode] = [...otherIds, memberid];
  };

  routes.post('/', (context) => sendCode(context, 'signIn'));
  routes.post('/verify', async (context) => {
    const membership = await checkCode(context, 'signIn');
    if (!membership) return context.json({ result: results.failed });
    addMembership(membership.member, membership);
    return context.json({ result: results.succeeded, accesstoken: sessions.start(membership.member) });
  });

  routes.post('/claim', (context) => sendCode(context, 'claim', sessions.requireAccount(context)));
  routes.post('/claim/verify', async (context) => {
    const account = sessions.requireAccount(context);
    const membership = await checkCode(context, 'claim');
    if (membership?.claimingAccount !== account) return context.json({ result: results.failed });
    addMembership(account, membership);
    return context.json({ result: results.succeeded });
  });

  return { members, getMemberId };
}
