import { formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import type { Account } from '../accounts/AccountStore.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { type PatientRecord, recordStoreFeature } from '../records/RecordStore.ts';
import { recordFeature } from '../records/records.ts';
import { createFamily, type Family } from './family.ts';

/** The mobile number and the code with which people sign in to try the app. Most tests create their own accounts. */
export const samplePatient = { mobilenumber: '+639175550150', code: '123456' };

/** Formats a patient record for the response of `POST /control/accounts`. */
const formatRecord = ({ token, accesstoken, patient, doctor, invitecode, linkcode }: PatientRecord) => ({
  token,
  accesstoken,
  patient,
  usertag: doctor.usertag,
  invitecode,
  linkcode,
});

type AccountDetails = Partial<Account> & { mobilenumber: string };
type FamilyOptions = { extraRecordCount?: number; hasBabies?: boolean };

/**
 * Adds a sample account with data for all parts of the app, and the /control endpoint that creates more such accounts.
 */
export function samplePatientFeature(sandbox: Sandbox) {
  const { accountStore, sessions } = sandbox.getFeature(accountFeature);
  const { addRecordLink } = sandbox.getFeature(recordFeature);
  const families: Family[] = [];
  const listeners: ((family: Family) => void)[] = [];

  const addFamily = (details: AccountDetails, { extraRecordCount = 0, hasBabies = true }: FamilyOptions = {}) => {
    const account = accountStore.add({ verified: true, ...details });
    const newFamily = createFamily({
      account,
      familyNumber: families.length + 1,
      recordStore: sandbox.getFeature(recordStoreFeature),
      extraRecordCount,
      babyAgeDay: hasBabies ? formatPhilippineDay(sandbox.clock.now()) : undefined,
    });
    // If an account has an unverified record, the app starts with a screen that asks whether to add it to the account.
    // To avoid that, mark the record as declined.
    newFamily.waiting.declinedBy.add(account.id);
    if (newFamily.linked.linkcode) addRecordLink(newFamily.linked.linkcode, newFamily.linked);
    families.push(newFamily);
    for (const listener of listeners) listener(newFamily);
    return newFamily;
  };

  const family = addFamily({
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
    'Creates an account that is signed in. Send any of its details to change them. `more` is the number of extra patient records, `babies` adds two small children, and `unverified` adds a patient record that the app offers when it starts.',
    async (context) => {
      const { more, babies, unverified, ...details } = await parseBody(context);
      const { account, ...familyRecords } = addFamily(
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
        { extraRecordCount: Number(more ?? 0), hasBabies: Boolean(babies) },
      );
      if (unverified) familyRecords.waiting.declinedBy.clear();
      const formattedRecords = Object.entries(familyRecords).map(([name, value]) => [
        name,
        Array.isArray(value) ? value.map(formatRecord) : formatRecord(value),
      ]);
      return context.json({
        mobilenumber: account.mobilenumber,
        accountid: account.id,
        accesstoken: sessions.start(account),
        records: Object.fromEntries(formattedRecords),
      });
    },
  );

  sandbox.control.post(
    '/unverified',
    'A clinic creates a patient record for the sample patient’s mobile number. The app offers it when it next starts.',
    (context) => {
      family.waiting.declinedBy.clear();
      return context.json({});
    },
  );
  sandbox.control.addSection('Unverified profiles (the app offers them when it starts)', ({ waiting }) => [
    { text: describeRecord(waiting), buttons: [{ label: 'Offer', postPath: '/unverified' }] },
  ]);

  sandbox.control.addSection('Invite codes', ({ invited, linked }) =>
    [...invited, linked].map((record) => ({
      text: `${record.invitecode ?? record.linkcode}: ${describeRecord(record)}`,
    })),
  );

  return {
    /** The account of `samplePatient`, with its patient records. */
    family,
    /** Calls the listener for each existing and future sample account. Features use this to add their sample data. */
    forEachFamily(listener: (family: Family) => void) {
      families.forEach(listener);
      listeners.push(listener);
    },
  };
}

const describeRecord = ({ patient, doctor }: PatientRecord) =>
  `${patient.firstname} ${patient.lastname}, born ${patient.birthdate}, at Dr. ${doctor.name}`;
