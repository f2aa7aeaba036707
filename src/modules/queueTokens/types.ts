import type { Infer } from '@/core/schemas/schema';
import type { Bill } from '@/modules/transactions/schemas';

import type { clinic, doctor, patient, tokenDetailsResponseSchema } from './schemas';

export type Clinic = Infer<typeof clinic>;
export type ScheduleEntry = Clinic['schedule'][number];

/** `displayname` is the name with the title, as the app shows it. */
export type Doctor = Infer<typeof doctor> & { displayname: string };

/**
 * A doctor from the main back end. `DirectoryDoctor` is a doctor from the server of the doctor directory.
 *
 * The back end only returns a doctor's `id` if the account has a patient record at this doctor.
 */
export type DoctorDetails = Omit<Doctor, 'id' | 'clinics'> & { id?: string; clinics?: Clinic[] };

/** `patients` contains the tokens of the account's records at this doctor, by patient key (see `createPatientKey`). */
export type StoredDoctor = Doctor & { patients: Record<string, string> };

/** The app shows the initials of patients instead of pictures, so the picture fields are always empty. */
export type Patient = Infer<typeof patient> & { avatar?: null; profile_image?: null; profile_url?: null };

/**
 * `id` is the patient key (see `createPatientKey`), and `_id` is the back end's id. If two patients have the same name,
 * `displayname` also contains the year of birth.
 */
export type StoredPatient = Patient & { _id: string; displayname: string };

/**
 * A stored patient record (a patient's data at one doctor). `patient` and `doctor` are keys of `patients` and `doctors`
 * in the state. `apn` is the push token that the app has sent to the clinic for this record.
 */
export type StoredRecord = { patient: string; doctor: string; lastUpdated: string; apn?: string };

export type PatientRecordDetails = Omit<Infer<typeof tokenDetailsResponseSchema>, 'patient' | 'doctor'> & {
  patient?: Patient;
  doctor?: Doctor;
  apn?: string;
};

type Blocking = { blockbooking: boolean; blockmessage: boolean };

export type Bills = { data: Bill[]; lastUpdated: string };

/** A record that a clinic has created for the account's mobile number. The patient must still verify the record. */
export type UnverifiedToken = {
  token: string;
  patient?: { firstname?: string };
  doctor?: { fullname?: string; mainspecialty?: string; profileurl?: string };
};

/** `lastName` is the name that the patient entered to verify the record. */
export type UnverifiedProfile = { tokenDetails: UnverifiedToken; verified?: boolean; lastName?: string };

/** Unless a comment says otherwise, the keys of each `Record` are the tokens of patient records. */
export type DoctorPatientsListState = {
  data: Record<string, StoredRecord>;
  /** By patient key (see `createPatientKey`). */
  patients: Record<string, StoredPatient>;
  /** By the doctor's id. */
  doctors: Record<string, StoredDoctor>;
  /**
   * The records for which the patient has consented to online consultations, and when. The app assumes this consent for
   * all records that already belong to the account.
   */
  consents: Record<string, string>;
  /** The records that the clinic has archived or merged into another one, and when the app noticed this. */
  merged: Record<string, string>;
  bills: Record<string, Bills>;
  allBills: Partial<Bills>;
  blocking: Record<string, Blocking>;
  pendingTokens: string[];
  /** When the patient bookmarked each doctor, as a Unix time in seconds. The key is the doctor's `usertag`. */
  savedDoctors: Record<string, number>;
  unverifiedTokens: Record<string, UnverifiedProfile>;
};
