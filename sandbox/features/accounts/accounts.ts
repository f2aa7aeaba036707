import type { Sandbox } from '../../sandbox.ts';
import { captcha } from '../captcha/captcha.ts';
import { type Account, AccountBook } from './AccountBook.ts';
import { Codes, type SentCode } from './Codes.ts';
import { accountControl } from './control.ts';
import { details } from './details.ts';
import { registration } from './registration.ts';
import { Sessions } from './Sessions.ts';
import { signIn } from './signIn.ts';

type ContactChange = { account: Account; contact: string };

/** The number to sign in with for whoever tries the app, and its code. */
export const samplePatient = { mobilenumber: '+639175550150', code: '123456' };

function openOffice(sandbox: Sandbox) {
  const { clock } = sandbox;
  /** What arrived on people's phones and in their mail, newest last. */
  const delivered: SentCode[] = [];
  const codesOf = <Purpose>() => new Codes<Purpose>(clock, (code) => delivered.push(code));
  return {
    book: new AccountBook(),
    sessions: new Sessions(clock),
    captcha: sandbox.use(captcha),
    codes: {
      login: codesOf<Account>(),
      register: codesOf<Account>(),
      mobile: codesOf<ContactChange>(),
      email: codesOf<ContactChange>(),
    },
    codesOf,
    delivered,
  };
}

export type Office = ReturnType<typeof openOffice>;

/** Accounts: signing in and registering, the account's own details, and what proves who calls. */
export function accounts(sandbox: Sandbox) {
  const office = openOffice(sandbox);
  const routes = sandbox.host('api').basePath('/api/patient/account');
  signIn(routes, office);
  registration(routes, office);
  details(routes, office);
  accountControl(sandbox.control, office);

  office.book.add({
    mobilenumber: samplePatient.mobilenumber,
    fixedCode: samplePatient.code,
    verified: true,
    firstname: 'Maria Teresa',
    middlename: 'Villanueva',
    lastname: 'Santos',
    birthdate: '1986-03-14',
    email: 'tess.santos@mail.example',
    gender: 1,
  });

  return office;
}
