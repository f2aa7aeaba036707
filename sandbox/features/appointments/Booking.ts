import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { PatientRecord, Person } from '../records/RecordStore.ts';
import type { SurveyInfo } from '../surveys.ts';

/** The statuses of a booking request before the clinic responds. */
const openStatuses = ['payment', 'loapending', 'Pending'] as const;
/** The statuses of a booking request that will never become an appointment. */
const rejectedStatuses = ['Denied', 'reject', 'cancelled', 'autocancelled', 'loareject'] as const;
/** The statuses of an appointment. A booking request becomes an appointment when the clinic accepts it. */
const acceptedStatuses = ['Queued', 'Serving', 'Skip', 'Complete', 'NoShow', 'Cancel', 'voided'] as const;

type Status = (typeof openStatuses)[number] | (typeof rejectedStatuses)[number] | (typeof acceptedStatuses)[number];

export const statusNames: Record<Status, string> = {
  payment: 'waiting for payment',
  loapending: 'waiting for the insurer’s letter',
  Pending: 'waiting for the clinic',
  Denied: 'rejected',
  reject: 'rejected',
  cancelled: 'cancelled',
  autocancelled: 'expired',
  loareject: 'rejected by the insurer',
  Queued: 'accepted',
  Serving: 'with the doctor',
  Skip: 'skipped',
  Complete: 'finished',
  NoShow: 'missed',
  Cancel: 'cancelled',
  voided: 'void',
};

/**
 * The health card with which the patient pays for a consultation, and the insurer's letter of authorization (LOA). A
 * missing text is "na" or empty.
 */
export type InsurerLetter = {
  /** The partner code of the insurer, such as "MAAGAP". */
  hmo: string;
  memberid: string;
  /** The number of the letter of authorization (LOA). */
  loacode: string;
  /** The upload id of the letter of authorization. */
  loafileid: string;
  companyname: string;
  /** Whether the insurer has confirmed the LOA. 1: yes. 2: not yet. A negative number: no. */
  verification?: number;
  /** The insurer's response to the patient's request for an LOA. 1: none yet. 2: approved. 3: rejected. */
  request?: number;
};

type Bill = { id: string; fee: number; servicecharge: number; settledAt?: string };

/** A reminder that asks the patient to confirm an appointment. */
export type Reminder = {
  id: string;
  /** With this token, the patient can request another date for the appointment. */
  accesstoken: string;
  status: 'pending' | 'confirmed' | 'rejected' | 'rescheduled';
  message: string;
  /** The id of the new booking, after the patient has moved the appointment to another date. */
  rescheduledTo?: string;
};

/**
 * A patient's request for a consultation. When the clinic accepts the request, it becomes an appointment. Tests change
 * these fields by name, through `POST /control/appointments/:id`.
 */
export type Booking = {
  id: string;
  accountid: string;
  doctor: Doctor;
  clinic: Clinic;
  /** The patient's record at the doctor. A new patient has none until the clinic accepts the request. */
  record?: PatientRecord;
  patient: Person;
  /** The day in the Philippines, such as "2026-03-01". */
  day: string;
  /** The time in the Philippines, such as "09:30", or '' if it is not fixed yet. */
  time: string;
  virtual: boolean;
  status: Status;
  /** Why the request or appointment was rejected or cancelled. */
  reason: string;
  /** The time at which the patient sent the request. */
  asked: number;
  /** The time at which the clinic responded. */
  answered?: number;
  /** Why the patient needs the consultation. */
  complaint: string;
  /** The token of the doctor's invitation to book, or '' if there was none. */
  invitetoken: string;
  /** The number of patients before this patient in the queue. */
  ahead: number;
  letter?: InsurerLetter;
  bill?: Bill;
  reminder?: Reminder;
  /** Tests can set this field to replace the reminder's status in responses. */
  confirmationstatus?: number;
  /** Marks the current appointment if the patient has several appointments today. */
  isNow: boolean;
  surveyinfo?: SurveyInfo;
  /** The documents that the clinic requests before the appointment. */
  documents?: { name: string; doctype: string; required: boolean; submitted: boolean }[];
};

export const isOpenRequest = ({ status }: Booking) => (openStatuses as readonly string[]).includes(status);
export const isRejected = ({ status }: Booking) => (rejectedStatuses as readonly string[]).includes(status);
export const isAccepted = ({ status }: Booking) => (acceptedStatuses as readonly string[]).includes(status);
