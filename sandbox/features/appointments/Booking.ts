import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { PatientRecord, Person } from '../records/RecordBook.ts';
import type { SurveyInfo } from '../surveys.ts';

/** Open requests, then refused ones, then what the clinic has taken on. */
const openStatuses = ['payment', 'loapending', 'Pending'] as const;
const refusedStatuses = ['Denied', 'reject', 'cancelled', 'autocancelled', 'loareject'] as const;
const takenStatuses = ['Queued', 'Serving', 'Skip', 'Complete', 'NoShow', 'Cancel', 'voided'] as const;

type Status = (typeof openStatuses)[number] | (typeof refusedStatuses)[number] | (typeof takenStatuses)[number];

export const statusNames: Record<Status, string> = {
  payment: 'waits for its payment',
  loapending: 'waits for the insurer’s letter',
  Pending: 'waits for the clinic',
  Denied: 'refused',
  reject: 'refused',
  cancelled: 'cancelled',
  autocancelled: 'ran out',
  loareject: 'refused by the insurer',
  Queued: 'accepted',
  Serving: 'with the doctor',
  Skip: 'skipped',
  Complete: 'finished',
  NoShow: 'missed',
  Cancel: 'cancelled',
  voided: 'void',
};

/** A health card and the insurer's letter for one consultation; "na" and nothing stand for a part still missing. */
export type Letter = {
  hmo: string;
  memberid: string;
  loacode: string;
  loafileid: string;
  companyname: string;
  /** As the app's tables of letter results have it; none while nobody has asked. */
  verification?: number;
  /** 1 asked for, 2 approved, 3 refused. */
  request?: number;
};

type Bill = { id: string; fee: number; servicecharge: number; settledAt?: string };

/** A reminder that asks the patient to confirm; its credential allows a new date for this appointment only. */
export type Reminder = {
  id: string;
  accesstoken: string;
  status: 'pending' | 'confirmed' | 'rejected' | 'rescheduled';
  message: string;
  /** The request that took its place. */
  rescheduledTo?: string;
};

/** A request for a consultation, and the appointment that it becomes. */
export type Booking = {
  id: string;
  accountid: string;
  doctor: Doctor;
  clinic: Clinic;
  /** None while a new patient waits for the clinic's answer. */
  record?: PatientRecord;
  patient: Person;
  /** The Philippine day, and the time where one was given: "2026-03-01", "09:30". */
  day: string;
  time: string;
  virtual: boolean;
  status: Status;
  reason: string;
  /** When the patient asked, and when the clinic answered. */
  asked: number;
  answered?: number;
  complaint: string;
  invitetoken: string;
  /** How many patients are before this one. */
  ahead: number;
  letter?: Letter;
  bill?: Bill;
  reminder?: Reminder;
  /** In place of its reminder's own. */
  confirmationstatus?: number;
  /** Of a day's visits, the one that the lists name as today's. */
  isNow: boolean;
  surveyinfo?: SurveyInfo;
  /** What the clinic wants before the visit. */
  documents?: { name: string; doctype: string; required: boolean; submitted: boolean }[];
};

export const isOpen = ({ status }: Booking) => (openStatuses as readonly string[]).includes(status);
export const isRefused = ({ status }: Booking) => (refusedStatuses as readonly string[]).includes(status);
export const isTaken = ({ status }: Booking) => (takenStatuses as readonly string[]).includes(status);
