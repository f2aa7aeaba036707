import { SeededRandom } from '../../random.ts';
import type { Doctor } from '../../samples/doctor.ts';

export type Person = {
  firstname: string;
  middlename: string;
  lastname: string;
  /** YYYY-MM-DD. */
  birthdate: string;
  /** 0 male, 1 female. */
  gender: number;
  /** What the clinic noted, which is where codes for this record go; either may be empty. */
  mobilenumber: string;
  email: string;
  address: string;
};

/** A patient's record at one doctor. Whoever holds its access token may act for the patient there. */
export type PatientRecord = {
  token: string;
  accesstoken: string;
  patientid: string;
  doctor: Doctor;
  patient: Person;
  /** The clinic has put this record together with another one. */
  merged: boolean;
  blockbooking: boolean;
  blockmessage: boolean;
  /** The accounts that have proved their right to it, by id, and those that don't want it. */
  holders: Set<string>;
  declined: Set<string>;
  /** The last characters of an invitation, which the patient types. */
  invitecode?: string;
  /** The last characters of the record's short link, likewise. */
  linkcode?: string;
  /** Since when its account's details name it, by the machine's clock. */
  listedFrom?: number;
};

type Request = Pick<PatientRecord, 'doctor' | 'patient'> & { accountid: string };

export class RecordBook {
  private readonly records: PatientRecord[] = [];
  private readonly random = new SeededRandom('records');
  /** Whether an account's details name the record that an accepted request has brought only a second later. */
  isLate = true;

  add(record: { doctor: Doctor; patient: Person } & Partial<PatientRecord>): PatientRecord {
    const added: PatientRecord = {
      token: this.random.id(),
      accesstoken: this.random.id(32),
      patientid: `patient${this.records.length + 1}`,
      merged: false,
      blockbooking: false,
      blockmessage: false,
      holders: new Set(),
      declined: new Set(),
      ...record,
    };
    this.records.push(added);
    return added;
  }

  /** For a request that was accepted. */
  addFor({ accountid, doctor, patient }: Request): PatientRecord {
    return this.add({
      doctor,
      patient,
      holders: new Set([accountid]),
      listedFrom: Date.now() + (this.isLate ? 1000 : 0),
    });
  }

  find(token: string): PatientRecord | undefined {
    return this.records.find((record) => record.token === token);
  }

  withAccess(accesstoken: string): PatientRecord | undefined {
    return this.records.find((record) => record.accesstoken === accesstoken);
  }

  withInvite(code: string): PatientRecord | undefined {
    return this.records.find((record) => code && record.invitecode === code);
  }

  heldBy(account: { id: string }): PatientRecord[] {
    return this.records.filter(({ holders }) => holders.has(account.id));
  }

  /** Those that the account's details name. */
  listedFor(account: { id: string }): PatientRecord[] {
    return this.heldBy(account).filter(({ listedFrom = 0 }) => listedFrom <= Date.now());
  }

  /** What clinics have made for the account's number, and the account has neither taken nor refused. */
  waitingFor({ id, mobilenumber }: { id: string; mobilenumber: string }): PatientRecord[] {
    return this.records.filter(
      ({ patient, holders, declined, merged }) =>
        patient.mobilenumber === mobilenumber && !merged && !holders.has(id) && !declined.has(id),
    );
  }
}

/** The patient records of every clinic; accounts and appointments both build on them. */
export const createRecordBook = () => new RecordBook();
