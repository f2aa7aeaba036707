import { addToDay } from '../../philippineDays.ts';
import type { Doctor } from '../../samples/doctor.ts';
import { doctors, findDoctor } from '../../samples/doctors.ts';
import type { Account } from '../accounts/AccountStore.ts';
import type { PatientRecord, Person, RecordStore } from '../records/RecordStore.ts';

/** A sample account with its patient records. */
export type Family = ReturnType<typeof createFamily>;

export const requireDoctor = (usertag: string): Doctor => {
  const doctor = findDoctor(usertag);
  if (!doctor) throw new Error(`There is no sample doctor with the usertag "${usertag}".`);
  return doctor;
};

const firstPediatrician = requireDoctor('cmanalo');
const secondPediatrician = doctors.find(
  ({ usertag, mainspecialty, clinics }) =>
    usertag !== firstPediatrician.usertag &&
    mainspecialty === firstPediatrician.mainspecialty &&
    clinics.some(({ virtual }) => !virtual),
);

type FamilyOptions = {
  account: Account;
  /** Makes the family's invite codes unique. */
  familyNumber: number;
  recordStore: RecordStore;
  extraRecordCount: number;
  /** If this day is set, the family also has two babies, who are 26 and 5 months old on that day. */
  babyAgeDay?: string;
};

/**
 * Creates patient records for an account. The patient has already claimed some records (added them to the account), and
 * can claim the others in different ways.
 */
export function createFamily({ account, familyNumber, recordStore, extraRecordCount, babyAgeDay }: FamilyOptions) {
  const { firstname, middlename, lastname, birthdate, mobilenumber, email, gender = 1 } = account;
  const address = '14 Sampaguita Street, Barangay Kamuning, Quezon City';
  const self: Person = { firstname, middlename, lastname, birthdate, gender, mobilenumber, email, address };
  const spouse = {
    ...self,
    firstname: 'Eduardo',
    birthdate: '1958-11-23',
    gender: 0,
    mobilenumber: incrementLastDigit(mobilenumber),
    email: '',
  };
  const daughter = { ...self, firstname: 'Sofia', birthdate: '2015-06-09', gender: 1 };
  const son = { ...self, firstname: 'Lucas', birthdate: '2019-02-17', gender: 0 };
  const toddler = { ...daughter, firstname: 'Mia' };
  const infant = { ...son, firstname: 'Gabriel' };

  const addClaimedRecord = (patient: Person, usertag: string, otherFields: Partial<PatientRecord> = {}) =>
    recordStore.add({ doctor: requireDoctor(usertag), patient, claimedBy: new Set([account.id]), ...otherFields });
  const addUnclaimedRecord = (patient: Person, usertag: string, otherFields: Partial<PatientRecord> = {}) =>
    recordStore.add({ doctor: requireDoctor(usertag), patient, ...otherFields });
  const createCode = (prefix: string) => `${prefix}${String(familyNumber).padStart(4, '0')}`;

  return {
    account,
    /** The record of the account's owner. */
    own: addClaimedRecord(self, 'rvillare'),
    daughters: addClaimedRecord(daughter, 'cmanalo'),
    /** The clinic has merged this record into another one. */
    merged: addClaimedRecord(self, 'pdizon', { merged: true }),
    /** A record that the app offers to add to the account, because it contains the account's mobile number. */
    waiting: addUnclaimedRecord(son, 'cmanalo'),
    /** Records of the spouse. The account's owner can add them with their invite codes. */
    invited: [
      addUnclaimedRecord(spouse, 'mtolenti', { invitecode: createCode('INVA') }),
      addUnclaimedRecord(spouse, 'pdizon', { invitecode: createCode('INVB') }),
    ],
    /** A record of the spouse. The account's owner can add it with its short link. */
    linked: addUnclaimedRecord(spouse, 'rvillare', { linkcode: createCode('LINK') }),
    /** Extra records. */
    more: Array.from({ length: extraRecordCount }, (_, index) => {
      const patient = { ...self, firstname: `Patient ${index + 1}` };
      return addClaimedRecord(patient, index % 2 ? 'cmanalo' : 'rvillare');
    }),
    babies: babyAgeDay
      ? [
          addClaimedRecord({ ...toddler, birthdate: addToDay(babyAgeDay, -26, -10) }, 'cmanalo'),
          addClaimedRecord({ ...infant, birthdate: addToDay(babyAgeDay, -5, -10) }, secondPediatrician?.usertag ?? ''),
        ]
      : [],
  };
}

const incrementLastDigit = (mobilenumber: string) =>
  mobilenumber.replace(/.$/, (lastDigit) => String((Number(lastDigit) + 1) % 10));
