/*
 * Defines the choices offered when a consultation didn't take place, and blank answers for its
 * follow-up questions. The labels from `Language` are read once, when the module loads.
 */
import { Language } from '@/texts/Language';

export const ReasonsOptionsKeys = {
  DoctorNoShow: 'doctor_no_show',
  PatientSkipped: 'patient_skipped',
  Rescheduled: 'rescheduled',
} as const;

/** Why a consultation didn't take place. */
export const ReasonsOptions = [
  { id: ReasonsOptionsKeys.DoctorNoShow, label: Language.get('txt693'), value: 1 },
  { id: ReasonsOptionsKeys.PatientSkipped, label: Language.get('txt694'), value: 2 },
  { id: ReasonsOptionsKeys.Rescheduled, label: 'Consultation got rescheduled', value: 3 },
];

/**
 * The list field starts as an empty array and the free-text field as an empty string.
 */
export const nothingOnAttending = { notattend: [], notattendopenfeedback: '' };
export const nothingToImprove = { consultincompleteimprove: [], consultincompleteimproveopenfeedback: '' };
