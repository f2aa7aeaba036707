import { Language } from '@/texts/Language';

export const ReasonsOptionsKeys = {
  DoctorNoShow: 'doctor_no_show',
  PatientSkipped: 'patient_skipped',
  Rescheduled: 'rescheduled',
} as const;

/** Reasons why a consultation didn't take place. The back end expects the number in `value`. */
export const ReasonsOptions = [
  { id: ReasonsOptionsKeys.DoctorNoShow, label: Language.get('txt693'), value: 1 },
  { id: ReasonsOptionsKeys.PatientSkipped, label: Language.get('txt694'), value: 2 },
  { id: ReasonsOptionsKeys.Rescheduled, label: 'Consultation got rescheduled', value: 3 },
];

// A survey about a missed consultation asks different questions for each reason, but the back end expects answers to
// all questions. So the app sends these empty answers to the questions that the patient hasn't seen.
export const emptySkippedFeedback = { notattend: [], notattendopenfeedback: '' };
export const emptyDoctorFeedback = { consultincompleteimprove: [], consultincompleteimproveopenfeedback: '' };
