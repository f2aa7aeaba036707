import type { Clinic } from '../../samples/clinic.ts';
import type { Doctor } from '../../samples/doctor.ts';
import type { PatientRecord, Person } from '../records/RecordStore.ts';
import type { SurveyInfo } from '../surveys.ts';

/** The statuses of a request before the clinic responds. */
const openStatuses = ['payment', 'loapending', 'Pending'] as const;
/** The statuses of a request that will not become an appointment. */
const rejectedStatuses = ['Denied', 'reject', 'cancelled', 'autocancelled', 'loareject'] as const;
/** The statuses of an appointment, after the clinic has accepted the request. */
const acceptedStatuses = ['Queued', 'Serving', 'Skip', 'Complete', 'NoShow', 'Cancel', 'voided'] as const;

type Status = (typeof openStatuses)[number] | (typeof rejectedStatuses)[number] | (typeof acceptedStatuses)[number];

/** The texts for the control panel. */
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
 * A health card and the insurer's letter of authorization (LOA) for one consultation. While a part is missing, its text is
 * "na" or empty.
 */
export type Letter = {
  hmo: string;
  memberid: string;
  loacode: string;
  loafileid: string;
  companyname: string;
  /** The result of the insurer's check. */
  verification?: number;
  /** 1: the letter was requested. 2: the insurer has approved it. 3: the insurer has rejected it. */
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
  /** The id of the booking that replaces this one. */
  rescheduledTo?: string;
};

/**
 * A request for a consultation, and the appointment that it becomes. Tests change these fields by name, through
 * `POST /control/appointments/:id`.
 */
export type Booking = {
  id: string;
  accountid: string;
  doctor: Doctor;
  clinic: Clinic;
  /** A new patient gets a record when the clinic accepts the request. */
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
  /** When the patient sent the request. */
  asked: number;
  /** When the clinic responded. */
  answered?: number;
  complaint: string;
  invitetoken: string;
  /** The number of patients who are in the queue before this one. */
  ahead: number;
  letter?: Letter;
  bill?: Bill;
  reminder?: Reminder;
  /** Overrides the reminder's status in responses. */
  confirmationstatus?: number;
  /** Whether the back end returns this appointment as the current one, if the patient has several today. */
  isNow: boolean;
  surveyinfo?: SurveyInfo;
  /** The documents that the clinic requests before the appointment. */
  documents?: { name: string; doctype: string; required: boolean; submitted: boolean }[];
};

export const isOpen = ({ status }: Booking) => (openStatuses as readonly string[]).includes(status);
export const isRejected = ({ status }: Booking) => (rejectedStatuses as readonly string[]).includes(status);
export const isAccepted = ({ status }: Booking) => (acceptedStatuses as readonly string[]).includes(status);
