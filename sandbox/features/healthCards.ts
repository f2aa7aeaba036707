import type { Context } from 'hono';

import { parseTexts } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';
import type { Account } from './accounts/AccountBook.ts';
import { accounts } from './accounts/accounts.ts';
import { samplePatients } from './samplePatients/samplePatients.ts';

type Proof = { member: Account; partnercode: string; memberid: string; by?: Account };

/** The member id that every insurer has given to the owner of this number: +639175550150 is M5550150. */
const memberIdOf = ({ mobilenumber }: Account) => `M${mobilenumber.slice(-7)}`;

/** Members of an insurer prove their health card with a code that goes to the contact which the insurer knows. */
export function healthCards(sandbox: Sandbox) {
  const { captcha, codesOf, sessions } = sandbox.use(accounts);
  const members = new Map<string, Account>();
  sandbox.use(samplePatients).fill(({ account }) => members.set(memberIdOf(account), account));

  const codes = { signIn: codesOf<Proof>(), claim: codesOf<Proof>() };
  const routes = sandbox.host('api').basePath('/api/patient/hmoregister');

  const send = async (call: Context, kind: keyof typeof codes, by?: Account) => {
    const { memberid, partnercode, captchatoken } = await parseTexts(call, 'memberid', 'partnercode', 'captchatoken');
    const member = members.get(memberid);
    if (!captcha.passes.take(captchatoken)) return call.json({ result: -2 });
    if (!member || !partnercode) return call.json({ result: -1 });
    const purpose = { member, partnercode, memberid, by };
    const { verifytoken } = codes[kind].send(member.mobilenumber, purpose, { code: member.fixedCode });
    return call.json({ result: 1, verifytoken });
  };
  /** The proven membership, or undefined for a code that isn't good. */
  const check = async (call: Context, kind: keyof typeof codes): Promise<Proof | undefined> => {
    const { code, verifytoken } = await parseTexts(call, 'code', 'verifytoken');
    const checked = codes[kind].check(verifytoken, code);
    return typeof checked === 'string' ? undefined : checked.purpose;
  };
  const link = (account: Account, { partnercode, memberid }: Proof) => {
    const known = account.partnerhmo[partnercode] ?? [];
    account.partnerhmo[partnercode] = [...known.filter((id) => id !== memberid), memberid];
  };

  routes.post('/', (call) => send(call, 'signIn'));
  routes.post('/verify', async (call) => {
    const proof = await check(call, 'signIn');
    if (!proof) return call.json({ result: -1 });
    link(proof.member, proof);
    return call.json({ result: 1, accesstoken: sessions.start(proof.member) });
  });

  routes.post('/claim', (call) => send(call, 'claim', sessions.require(call)));
  routes.post('/claim/verify', async (call) => {
    const caller = sessions.require(call);
    const proof = await check(call, 'claim');
    if (proof?.by !== caller) return call.json({ result: -1 });
    link(caller, proof);
    return call.json({ result: 1 });
  });

  return { members, memberIdOf };
}
