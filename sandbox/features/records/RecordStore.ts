import { SeededRandom } from '../../random.ts';
import type { Doctor } from '../../samples/doctor.ts';

export type Person = {
  firstname: string;
  middlename: string;
  lastname: string;
  /** YYYY-MM-DD. */
  birthdate: string;
  /** 0 is male, 1 is female. */
  gender: number;
  /** The number that the clinic has entered, or ''. Codes for claiming the patient's record are sent to this number. */
  mobilenumber: string;
  /**
   * The e-mail address that the clinic has entered, or ''. Codes are sent to this address if there is no mobile number.
   */
  email: string;
  address: string;
};

/** A patient's record at one doctor. Anyone with its access token can act for the patient at that doctor. */
export type PatientRecord = {
  /** The id of the record. */
  token: string;
  /** The secret with which the app reads and changes the record. */
  accesstoken: string;
  patientid: string;
  doctor: Doctor;
  patient: Person;
  /** Whether the clinic has merged this record into another one. */
  merged: boolean;
  blockbooking: boolean;
  blockmessage: boolean;
  /** The ids of the accounts that have claimed the record. Patients claim a record by proving that it is theirs. */
  claimedBy: Set<string>;
  /** Ids of accounts that don't want to add the record. */
  declinedBy: Set<string>;
  /** The code that a patient types to accept the clinic's invitation. */
  invitecode?: string;
  /** The last part of the record's short link. Patients can type it like an invite code. */
  linkcode?: string;
  /** The record appears in the account's details from this time on. This is the real time, not the sandbox's time. */
  listedFrom?: number;
};

type AcceptedRequest = Pick<PatientRecord, 'doctor' | 'patient'> & { accountid: string };

const listingDelay = 1000;

export class RecordStore {
  private readonly records: PatientRecord[] = [];
  private readonly random = new SeededRandom('records');
  /** Whether the record of a newly accepted patient only appears in the account's details after one second. */
  isListingDelayed = true;

  add(record: { doctor: Doctor; patient: Person } & Partial<PatientRecord>): PatientRecord {
    const newRecord: PatientRecord = {
      token: this.random.createId(),
      accesstoken: this.random.createId(32),
      patientid: `patient${this.records.length + 1}`,
      merged: false,
      blockbooking: false,
      blockmessage: false,
      claimedBy: new Set(),
      declinedBy: new Set(),
      ...record,
    };
    this.records.push(newRecord);
    return newRecord;
  }

  /** Creates the record of a new patient whose request a clinic has accepted. */
  addForRequest({ accountid, doctor, patient }: AcceptedRequest): PatientRecord {
    return this.add({
      doctor,
      patient,
      claimedBy: new Set([accountid]),
      listedFrom: Date.now() + (this.isListingDelayed ? listingDelay : 0),
    });
  }

  find(token: string): PatientRecord | undefined {
    return this.records.find((record) => record.token === token);
  }

  findByAccessToken(accesstoken: string): PatientRecord | undefined {
    return this.records.find((record) => record.accesstoken === accesstoken);
  }

  findByInviteCode(code: string): PatientRecord | undefined {
    return this.records.find((record) => code && record.invitecode === code);
  }

  findClaimedBy(account: { id: string }): PatientRecord[] {
    return this.records.filter(({ claimedBy }) => claimedBy.has(account.id));
  }

  /** Returns the claimed records that appear in the account's details. A new record can appear there with a delay. */
  findListed(account: { id: string }): PatientRecord[] {
    return this.findClaimedBy(account).filter(({ listedFrom = 0 }) => listedFrom <= Date.now());
  }

  /**
   * Returns the records that contain the account's mobile number. Omits records that the patient has already claimed or
   * declined.
   */
  findUnverified({ id, mobilenumber }: { id: string; mobilenumber: string }): PatientRecord[] {
    return this.records.filter(
      ({ patient, claimedBy, declinedBy, merged }) =>
        patient.mobilenumber === mobilenumber && !merged && !claimedBy.has(id) && !declinedBy.has(id),
    );
  }
}

/** The patient records of all clinics. Features get them with `sandbox.getFeature(recordStoreFeature)`. */
export const recordStoreFeature = () => new RecordStore();
