import { addToDay } from '../../philippineDays.ts';
import type { Doctor } from '../../samples/doctor.ts';
import { doctors, findDoctor } from '../../samples/doctors.ts';
import type { Account } from '../accounts/AccountBook.ts';
import type { PatientRecord, Person, RecordBook } from '../records/RecordBook.ts';

/** The patient records around one sample account. */
export type Family = ReturnType<typeof makeFamily>;

export const requireDoctor = (usertag: string): Doctor => {
  const doctor = findDoctor(usertag);
  if (!doctor) throw new Error(`The samples name a doctor who is not there: ${usertag}.`);
  return doctor;
};

/** Another children's doctor than the daughter's. */
const secondPaediatrician = doctors.find(
  ({ usertag, mainspecialty, clinics }) =>
    usertag !== 'cmanalo' &&
    mainspecialty === requireDoctor('cmanalo').mainspecialty &&
    clinics.some(({ virtual }) => !virtual),
);

/** `more`: so many further records. `babiesOn`: the day on which the family has a toddler and an infant. */
type Extras = { more?: number; babiesOn?: string };

/** Makes them: some already held by the account, some to be claimed in each of the ways there are. */
export function makeFamily(account: Account, number: number, book: RecordBook, { more = 0, babiesOn }: Extras) {
  const { firstname, middlename, lastname, birthdate, mobilenumber, email, gender = 1 } = account;
  const address = '14 Sampaguita Street, Barangay Kamuning, Quezon City';
  const self: Person = { firstname, middlename, lastname, birthdate, gender, mobilenumber, email, address };
  const partnersNumber = mobilenumber.replace(/.$/, (last) => String((Number(last) + 1) % 10));
  const partner = {
    ...self,
    firstname: 'Eduardo',
    birthdate: '1958-11-23',
    gender: 0,
    mobilenumber: partnersNumber,
    email: '',
  };
  const daughter = { ...self, firstname: 'Sofia', birthdate: '2015-06-09', gender: 1 };
  const son = { ...self, firstname: 'Lucas', birthdate: '2019-02-17', gender: 0 };

  const holders = () => new Set([account.id]);
  const held = (patient: Person, usertag: string, rest: Partial<PatientRecord> = {}) =>
    book.add({ doctor: requireDoctor(usertag), patient, holders: holders(), ...rest });
  const code = (start: string) => `${start}${String(number).padStart(4, '0')}`;

  return {
    account,
    own: held(self, 'rvillare'),
    daughters: held(daughter, 'cmanalo'),
    merged: held(self, 'pdizon', { merged: true }),
    /** Made by a clinic for the account's number. */
    waiting: book.add({ doctor: requireDoctor('cmanalo'), patient: son }),
    invited: [
      book.add({ doctor: requireDoctor('mtolenti'), patient: partner, invitecode: code('INVA') }),
      book.add({ doctor: requireDoctor('pdizon'), patient: partner, invitecode: code('INVB') }),
    ],
    linked: book.add({ doctor: requireDoctor('rvillare'), patient: partner, linkcode: code('LINK') }),
    more: Array.from({ length: more }, (_, index) =>
      held({ ...self, firstname: `Patient ${index + 1}` }, index % 2 ? 'cmanalo' : 'rvillare'),
    ),
    babies: babiesOn
      ? [
          held({ ...daughter, firstname: 'Mia', birthdate: addToDay(babiesOn, -26, -10) }, 'cmanalo'),
          held(
            { ...son, firstname: 'Gabriel', birthdate: addToDay(babiesOn, -5, -10) },
            secondPaediatrician?.usertag ?? '',
          ),
        ]
      : [],
  };
}
