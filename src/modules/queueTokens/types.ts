import type { Infer } from '@/core/schemas/schema';
import type { Bill } from '@/modules/transactions/schemas';

import type { clinic, doctor, patient, tokenDetailsResponseSchema } from './schemas';

export type Clinic = Infer<typeof clinic>;
export type ScheduleEntry = Clinic['schedule'][number];

/** A doctor as the back end describes one, with the name to show. */
export type Doctor = Infer<typeof doctor> & { displayname: string };

/** The same of any doctor, whether or not the account has a record there. */
export type DoctorDetails = Omit<Doctor, 'id' | 'clinics'> & { id?: string; clinics?: Clinic[] };

/** A doctor of the account's, with the records that the account has there: patient key → token. */
export type DoctorRecord = Doctor & { patients: Record<string, string> };

/** Patients are shown by their letters, whatever pictures a clinic may have. */
export type Patient = Infer<typeof patient> & { avatar?: null; profile_image?: null; profile_url?: null };

/** `id` is the patient key (see patientKey.ts), `_id` the back end's own id, `displayname` the whole name as the app shows it. */
export type PatientRecord = Patient & { _id: string; displayname: string };

/** What a queue token leads to: keys of `patients` and `doctors`. `apn` is the push address that the clinic was told. */
export type TokenEntry = { patient: string; doctor: string; lastUpdated: string; apn?: string };

/** The patient and the doctor behind a token, as they come in. */
export type TokenDetails = Omit<Infer<typeof tokenDetailsResponseSchema>, 'patient' | 'doctor'> & {
  patient?: Patient;
  doctor?: Doctor;
  apn?: string;
};

/** What the doctor doesn't let this patient do. */
type Blocking = { blockbooking: boolean; blockmessage: boolean };

export type Bills = { data: Bill[]; lastUpdated: string };

/** A record that a clinic made for the account's number. */
export type UnverifiedToken = {
  token: string;
  patient?: { firstname?: string };
  doctor?: { fullname?: string; mainspecialty?: string; profileurl?: string };
};

/** Once verified it has both further fields. */
export type UnverifiedProfile = { tokenDetails: UnverifiedToken; verified?: boolean; lastName?: string };

export type DoctorPatientsListState = {
  data: Record<string, TokenEntry>;
  patients: Record<string, PatientRecord>;
  doctors: Record<string, DoctorRecord>;
  /** When the patient first consented, by token. */
  consents: Record<string, string>;
  /** When the app learned that the clinic had put a record together with another one, by token. */
  merged: Record<string, string>;
  bills: Record<string, Bills>;
  allBills: Partial<Bills>;
  blocking: Record<string, Blocking>;
  /** Set aside to be handled later. */
  pendingTokens: string[];
  /** When each doctor was bookmarked, in seconds, by usertag. */
  savedDoctors: Record<string, number>;
  unverifiedTokens: Record<string, UnverifiedProfile>;
};
