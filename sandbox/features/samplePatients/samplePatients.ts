import { formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import type { Account } from '../accounts/AccountBook.ts';
import { accounts } from '../accounts/accounts.ts';
import { createRecordBook, type PatientRecord } from '../records/RecordBook.ts';
import { records } from '../records/records.ts';
import { type Family, makeFamily } from './family.ts';

const outline = ({ token, accesstoken, patient, doctor, invitecode, linkcode }: PatientRecord) => {
  return { token, accesstoken, patient, usertag: doctor.usertag, invitecode, linkcode };
};

/** The number to sign in with for whoever tries the app, and its code. */
export const samplePatient = { mobilenumber: '+639175550150', code: '123456' };

/** Accounts with everything that the app can show: one to try it with, and a new one for each test that asks. */
export function samplePatients(sandbox: Sandbox) {
  const { book, sessions } = sandbox.use(accounts);
  const { link } = sandbox.use(records);
  const families: Family[] = [];
  const listeners: ((family: Family) => void)[] = [];

  const add = (details: Partial<Account> & { mobilenumber: string }, more = 0, withBabies = true) => {
    const account = book.add({ verified: true, ...details });
    const babiesOn = withBabies ? formatPhilippineDay(sandbox.clock.now()) : undefined;
    const made = makeFamily(account, families.length + 1, sandbox.use(createRecordBook), { more, babiesOn });
    // While it waits, the app opens on the offer of it.
    made.waiting.declined.add(account.id);
    if (made.linked.linkcode) link(made.linked.linkcode, made.linked);
    families.push(made);
    for (const listener of listeners) listener(made);
    return made;
  };

  const family = add({
    mobilenumber: samplePatient.mobilenumber,
    fixedCode: samplePatient.code,
    firstname: 'Maria Teresa',
    middlename: 'Villanueva',
    lastname: 'Santos',
    birthdate: '1986-03-14',
    email: 'tess.santos@mail.example',
    gender: 1,
    address: '14 Sampaguita Street, Barangay Kamuning, Quezon City',
  });

  sandbox.control.post(
    '/accounts',
    'Makes an account that is signed in; any detail can be given, `more` adds so many patient records, `babies` two small children, and with `unverified` one waits to be verified.',
    async (call) => {
      const { more, babies, unverified, ...details } = await parseBody(call);
      const { account, ...held } = add(
        {
          mobilenumber: `+63917556${String(families.length * 10).padStart(4, '0')}`,
          firstname: 'Liza',
          middlename: 'Abad',
          lastname: 'Reyes',
          birthdate: '1990-07-02',
          email: `liza.reyes${families.length}@mail.example`,
          gender: 1,
          ...details,
        },
        Number(more ?? 0),
        Boolean(babies),
      );
      const { id: accountid, mobilenumber } = account;
      if (unverified) held.waiting.declined.clear();
      const records = Object.fromEntries(
        Object.entries(held).map(([name, found]) => [name, Array.isArray(found) ? found.map(outline) : outline(found)]),
      );
      return call.json({ mobilenumber, accountid, accesstoken: sessions.start(account), records });
    },
  );

  sandbox.control.post(
    '/unverified',
    'A clinic has made a record for the sample patient’s number, which the app offers when it next starts.',
    (call) => {
      family.waiting.declined.clear();
      return call.json({});
    },
  );
  sandbox.control.section(
    'Unverified profiles (the app asks for them when it starts)',
    ({ waiting: { patient, doctor } }) => [
      {
        text: `${patient.firstname} ${patient.lastname}, born ${patient.birthdate}, at Dr. ${doctor.name}`,
        buttons: [{ label: 'Offer', post: '/unverified' }],
      },
    ],
  );

  sandbox.control.section('Invite codes', ({ invited, linked }) =>
    [...invited, linked].map(({ invitecode, linkcode, patient, doctor }) => ({
      text: `${invitecode ?? linkcode}: ${patient.firstname} ${patient.lastname}, born ${patient.birthdate}, at Dr. ${doctor.name}`,
    })),
  );

  return {
    /** That of the sample patient. */
    family,
    /** Adds a feature's own samples to every sample account, those made already and those to come. */
    fill(listener: (family: Family) => void) {
      families.forEach(listener);
      listeners.push(listener);
    },
  };
}
