import { toObjectEnum } from '@/core/values';

/** What has become of a booking request or an appointment, in the back end's own words. */
export const AppointmentStatuses = toObjectEnum([
  'cancelled',
  'autocancelled',
  'reject',
  'Accept',
  'verify',
  'Pending',
  'payment',
  'loapending',
  'loareject',
  'NoShow',
  'Queued',
  'Skip',
  'Complete',
  'Cancel',
  'Serving',
  'Denied',
  'voided',
  // Only the app gives these: a doctor's invitation, and appointments that the patient is asked to confirm.
  '__invitetoken',
  '__apptConfirmation_pending',
  '__apptConfirmation_confirmed',
]);

export type AppointmentStatus = keyof typeof AppointmentStatuses;

type Statuses = ReadonlySet<AppointmentStatus | undefined>;

/** Those of a day's appointment while the patient waits or is with the doctor. */
export const TodayStatus: Statuses = new Set(['Queued', 'Serving']);

/** Those of a request that the doctor has taken on, whatever came of it. */
export const AcceptedAndFutureStatuses: Statuses = new Set([
  'Queued',
  'Serving',
  'Skip',
  'Complete',
  'NoShow',
  'Cancel',
]);

/** The lists in which the back end hands out appointments; the last is for patients whom the doctor doesn't know yet. */
export const EventTypes = toObjectEnum(['now', 'future', 'pending', 'denied', 'newRequests']);

export type EventType = keyof typeof EventTypes;

/** In which of these lists a booking request belongs by its status. */
export const AppointmentStatusToEventTypeMapper: { [Status in AppointmentStatus]?: 'denied' | 'pending' } = {
  Denied: 'denied',
  reject: 'denied',
  autocancelled: 'denied',
  cancelled: 'denied',
  loareject: 'denied',
  payment: 'pending',
  Pending: 'pending',
  loapending: 'pending',
};

/** The groups in which appointments are shown. */
export const ConsultationCategories = toObjectEnum([
  'combined',
  'action_required',
  'now',
  'future',
  'pending',
  'declined',
  'ignored',
]);

export type ConsultationCategory = keyof typeof ConsultationCategories;

export const ConsultationCategoriesOrder = ['now', 'action_required', 'future', 'pending', 'declined'] as const;

export const ConsultationTypes = toObjectEnum(['virtualconsult', 'clinicvisit']);

/** Whether the doctor knows the patient already. */
export const PatientTypes = { NEW: 'new', EXISTING: 'existing' } as const;

/** "HMO" is a health card. */
export const PaymentModes = { direct: 'direct', HMO: 'HMO' } as const;

/** Sent in place of a letter of authorisation to have the back end ask the insurer for one. */
export const HMODefaultValues = {
  request: { loacode: 'requestloa', loafileid: 'tessaline-system-generated.png' },
} as const;

/** The state of a doctor's invitation to book. */
export const InviteBookingStatus = {
  Pending: 0,
  Booked: 1,
  Ignore: 2,
  Expired: 3,
  NoIgnore: 4,
  Responded: 5,
} as const;

/** Who sets the price of an invitation: the clinic's own table, the invitation, or nobody. */
export const InviteFeeType = { Clinic: 1, Fixed: 2, Free: 3 } as const;

/** The `confirmationstatus` of an appointment that the patient was reminded of. */
export const AppointmentConfirmationReminderStatus = {
  Pending: 0,
  Confirmed: 1,
  Rejected: 2,
  Rescheduled: 3,
  DoctorConfirmed: 4,
  BRVCancelled: 5,
  RescheduleConfirmed: 6,
} as const;
