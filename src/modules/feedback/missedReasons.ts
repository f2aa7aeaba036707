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

// The survey about a missed consultation has more questions than the patient sees. The app sends these empty answers for
// the questions that don't fit the selected reason.
export const emptySkippedFeedback = { notattend: [], notattendopenfeedback: '' };
export const emptyDoctorFeedback = { consultincompleteimprove: [], consultincompleteimproveopenfeedback: '' };
