import type { FormClass } from './BaseForm';
import type { FormModel } from './constants';

/** The class of every form, one line each. It lives in its feature, and loads when the form is first opened. */
export const FormTypes: Partial<Record<FormModel, () => FormClass>> = {
  // COMING: BookingAppointment
  // COMING: MedicineOrders
  // COMING: Services__HomeService, Services__BranchVisit_HP
  // COMING: ConsultationRating, PharmacyOrderRating, HomeServiceRating, VaRiroRating
  // COMING: AppointmentCancellation, PharmacyCancellation, LabCancellation, NoDoctorFeedback, SkippedConsultFeedback
  // COMING: HelpCenter, Quorvela, VavadaRazirAvazi
};
