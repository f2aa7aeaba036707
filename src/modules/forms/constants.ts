import { toObjectEnum } from '@/core/values';

/** Every form by its name, with the version of its draft. A higher number makes the form ignore what was saved. */
export const FormVersions = {
  default: 1,
  MedicineOrders: 2,
  BookingAppointment: 1,
  AppointmentCancellation: 1,
  Quorvela: 1,
  NoDoctorFeedback: 1,
  SkippedConsultFeedback: 1,
  VaRiroRating: 1,
  PharmacyOrderRating: 1,
  ConsultationRating: 1,
  PharmacyCancellation: 1,
  LabCancellation: 1,
  HomeServiceRating: 1,
  HelpCenter: 1,
  VavadaRazirAvazi: 1,
  Services__HomeService: 2,
  Services__BranchVisit_HP: 1,
  TEST: 0,
};

export type FormModel = keyof typeof FormVersions;

/** Under which name a form is reported to analytics; any other goes by its own. */
export const AnalyticsScreenID: Partial<Record<FormModel, string>> = {
  BookingAppointment: 'BookDoctor',
  Services__HomeService: 'HomeService',
  MedicineOrders: 'Pharmacy',
};

export const ButtonStrings = { back: 'Back', continue: 'Continue', submit: 'Submit' } as const;

export const AnalyticsID = {
  continueButton: 'ContinueButton',
  finishButton: 'FinishButton',
  secondaryButton: 'BackButton',
} as const;

/** How the names of a form's events end. */
export const LogEventNames = toObjectEnum(['NoSubmitFunc', 'BadForm', 'Success', 'Fail', 'Attempt', 'Blocked']);
