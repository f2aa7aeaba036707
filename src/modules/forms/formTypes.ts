import type { FormClass } from './BaseForm';
import type { FormModel } from './constants';

/** The code of a form is loaded when the form is opened for the first time. */
export const FormTypes: Partial<Record<FormModel, () => FormClass>> = {
  BookingAppointment: () => require('@/modules/booking/form/BookingAppointment').BookingAppointment,
  MedicineOrders: () => require('@/modules/pharmacy/orderForm/MedicineOrders').MedicineOrders,
  Services__HomeService: () => require('@/modules/labs/homeService/HomeServiceForm').Services__HomeService,
  Services__BranchVisit_HP: () => require('@/modules/labs/walkIn/Services__BranchVisit_HP').Services__BranchVisit_HP,
  ConsultationRating: () => require('@/modules/feedback/forms/rating/ConsultationRating').ConsultationRating,
  PharmacyOrderRating: () => require('@/modules/feedback/forms/rating/orderRatings').PharmacyOrderRating,
  HomeServiceRating: () => require('@/modules/feedback/forms/rating/orderRatings').HomeServiceRating,
  VaRiroRating: () => require('@/modules/feedback/forms/rating/orderRatings').VaRiroRating,
  AppointmentCancellation: () =>
    require('@/modules/feedback/forms/cancellation/AppointmentCancellation').AppointmentCancellation,
  PharmacyCancellation: () => require('@/modules/feedback/forms/cancellation/orderCancellations').PharmacyCancellation,
  LabCancellation: () => require('@/modules/feedback/forms/cancellation/orderCancellations').LabCancellation,
  NoDoctorFeedback: () => require('@/modules/feedback/forms/missedConsultations').NoDoctorFeedback,
  SkippedConsultFeedback: () => require('@/modules/feedback/forms/missedConsultations').SkippedConsultFeedback,
  HelpCenter: () => require('@/modules/programs/HelpCenter').HelpCenter,
  Quorvela: () => require('@/modules/programs/quorvela/QuorvelaRegistration').QuorvelaRegistration,
  VavadaRazirAvazi: () => require('@/modules/programs/sensorForm/VavadaRazirAvazi').VavadaRazirAvazi,
};
