import { toObjectEnum } from '@/core/values';

/**
 * The version of each form's saved draft. If the version increases, the app ignores drafts that were saved with a
 * previous version. Increase it when the type or the meaning of an item's value changes, but not for a new item.
 */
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

/** The name of a form, which is also the `formType` in the route params of `FormScreen`. */
export type FormModel = keyof typeof FormVersions;

/** Contains only forms whose name in analytics differs from their name in the app. */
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

/** Suffixes of the analytics events that all forms log. */
export const LogEventNames = toObjectEnum(['NoSubmitFunc', 'BadForm', 'Success', 'Fail', 'Attempt', 'Blocked']);
