import type { Sandbox } from '../../sandbox.ts';
import { captcha } from '../captcha/captcha.ts';
import { createRecordBook, type PatientRecord } from '../records/RecordBook.ts';
import { type Account, AccountBook } from './AccountBook.ts';
import { Codes, type SentCode } from './Codes.ts';
import { claims } from './claims.ts';
import { accountControl } from './control.ts';
import { details } from './details.ts';
import { registration } from './registration.ts';
import { Sessions } from './Sessions.ts';
import { signIn } from './signIn.ts';
import { unverified } from './unverified.ts';

type ContactChange = { account: Account; contact: string };

function openOffice(sandbox: Sandbox) {
  const { clock } = sandbox;
  /** What arrived on people's phones and in their mail, newest last. */
  const delivered: SentCode[] = [];
  const codesOf = <Purpose>() => new Codes<Purpose>(clock, (code) => delivered.push(code));
  return {
    book: new AccountBook(),
    records: sandbox.use(createRecordBook),
    sessions: new Sessions(clock),
    captcha: sandbox.use(captcha),
    codes: {
      login: codesOf<Account>(),
      register: codesOf<Account>(),
      claim: codesOf<{ account: Account; record: PatientRecord }>(),
      mobile: codesOf<ContactChange>(),
      email: codesOf<ContactChange>(),
    },
    codesOf,
    delivered,
  };
}

export type AccountsDesk = ReturnType<typeof openOffice>;

/** Accounts: signing in and registering, the account's own details and records, and what proves who calls. */
export function accounts(sandbox: Sandbox) {
  const office = openOffice(sandbox);
  const routes = sandbox.host('api').basePath('/api/patient/account');
  for (const part of [signIn, registration, details, claims, unverified]) part(routes, office);
  accountControl(sandbox.control, office);
  return office;
}
