import { addAmounts } from '@/core/money';
import { namesCombiner } from '@/core/text';
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import { isLOAComplete, requiresLOA } from '@/modules/appointments/groups/loa';
import { isCancelledOrMoved } from '@/modules/appointments/groups/stages';
import { BookAppointmentResults } from '@/modules/appointments/resultCodes';
import type { PartnerRecord } from '@/modules/orders/partners/schemas';
import type { Patient } from '@/modules/queueTokens/types';

import { cancelledStatuses, feeTypeWithoutPayment } from '../../constants';
import type { ConsultationDetailsParams } from '../../routeNames';
import { consultationStatuses, isListedAsAccepted } from '../../summary/configuration';
import { getBookingInstructions, hasPaywall } from '../../summary/texts';
import type { Consultation, ConsultedDoctor } from '../../types';

/** The data that the screen shows besides the consultation itself. */
export type RelatedData = {
  routeParams: ConsultationDetailsParams;
  doctor?: ConsultedDoctor;
  patient?: Patient;
  /** The app's partners, including the insurers. */
  partners: PartnerRecord[];
};

export type Details = ReturnType<typeof createDetails>;

/** Returns the code of the insurer if the patient pays with a health card. */
export const getInsurerCode = ({ hmo, loa, selectedHMO }: Consultation) => hmo || loa?.hmo || selectedHMO?.partnercode;

/** Whether the patient still has to submit the insurer's letter of authorisation (LOA). */
export const mustSubmitLOA = (consultation: Consultation): boolean =>
  consultation.status === 'Pending' && requiresLOA(consultation);

export function createDetails(consultation: Consultation, { routeParams, doctor, patient, partners }: RelatedData) {
  const { billid, billurl, billingsettlementdate, paymentmode } = consultation;
  const virtualconsult =
    Boolean(consultation.virtualconsult) || consultation.selectedConsultationType === 'virtualconsult';
  const clinic = findClinic(consultation, doctor);
  const insurer = findInsurer(consultation, partners);
  const hmo = getInsurerCode(consultation);
  const paywallEnabled = Boolean(billurl) || hasPaywall(clinic, virtualconsult);
  const hasFee = Boolean(billid) || routeParams.data.result === BookAppointmentResults.PAYMENT_REQUIRED;
  const requiresPaymentInApp = hasFee && paywallEnabled && !insurer;
  const status = getStatus(consultation, routeParams, requiresPaymentInApp);
  const isCancelled = cancelledStatuses.includes(status);
  const isCompleteLOA = isLOAComplete(consultation);
  const isLOAMissing = paymentmode === 'HMO' && !virtualconsult && !isCompleteLOA;
  const isJustBooked = Boolean(routeParams.__fromSuccessfulBooking);
  const isPending = status === 'Pending' || status === 'loapending';

  const data: Consultation = {
    ...consultation,
    status,
    virtualconsult,
    token: consultation.token || routeParams.data.token,
    hmo: insurer?.partnercode,
    clinicname: clinic?.name || consultation.clinicname || '',
    _eventType: getEventType(consultation, routeParams.data),
  };
  return {
    data,
    clinic,
    insurer,
    hmo,
    paywallEnabled,
    doctorData: doctor ?? createDoctor(consultation, routeParams),
    patientData: getPatientData(consultation, routeParams, patient),
    isCompleteLOA,
    isCancelled,
    shouldShowSteps: isJustBooked && (paymentmode === 'direct' || isLOAMissing),
    canTestCall: virtualconsult && !isCancelledOrMoved(data) && !isJustBooked && !isPending,
    totalFee: addAmounts(consultation.subtotal, consultation.service_charge),
    isPayable: Boolean(billid) && !billingsettlementdate && !isCancelled,
    bookingInstructions: getBookingInstructions(
      virtualconsult,
      hmo,
      clinic,
      doctor?.name || consultation.doctorname,
      paywallEnabled,
    ),
  };
}

/** Searches by name only if the ID isn't found, because two clinics can have the same name. */
function findClinic({ clinicid, selectedClinic, clinicname }: Consultation, { clinics = [] }: ConsultedDoctor = {}) {
  const consultationClinicId = String(clinicid ?? selectedClinic?.clinicid);
  const clinicWithId = clinics.find((clinic) => String(clinic.clinicid) === consultationClinicId);
  return clinicWithId ?? clinics.find(({ name }) => name === clinicname);
}

function findInsurer({ hmo, selectedHMO, loa }: Consultation, partners: PartnerRecord[]) {
  const insurerCodes = [hmo, selectedHMO?.partnercode];
  const insurerId = String(loa?.hmoid);
  return partners.find(({ partnercode, hmoid }) => insurerCodes.includes(partnercode) || hmoid === insurerId);
}

/**
 * Right after a booking, the back end's status can be outdated. Until the clinic responds, the status depends on
 * whether the patient has to pay.
 */
function getStatus(
  consultation: Consultation,
  routeParams: ConsultationDetailsParams,
  requiresPaymentInApp: boolean,
): Consultation['status'] {
  const { status, feetype, billingsettlementdate } = consultation;
  const hasClinicResponded = status && status !== 'Pending' && status !== 'payment';
  if (hasClinicResponded) return status;
  if (routeParams.isInvite && feetype === feeTypeWithoutPayment) return 'Pending';
  if (routeParams.__fromSuccessfulBooking && requiresPaymentInApp) return billingsettlementdate ? 'Pending' : 'payment';
  return status;
}

/**
 * Returns the name of the list that contains the consultation. The name in the route params is outdated if the clinic
 * has just accepted the request.
 */
function getEventType(consultation: Consultation, routeConsultation: Consultation): Consultation['_eventType'] {
  const isNewlyAccepted = consultationStatuses.includes(consultation.status) && !isListedAsAccepted(routeConsultation);
  return isNewlyAccepted ? 'future' : routeConsultation._eventType;
}

const createDoctor = (
  consultation: Consultation,
  { data: routeConsultation, usertag }: ConsultationDetailsParams,
): ConsultedDoctor => ({
  id: usertag ?? '',
  usertag,
  name: routeConsultation.doctorname || consultation.doctorname,
  avatar: routeConsultation.profile_url || consultation.profile_url,
});

export function getPatientData(
  consultation: Consultation,
  { patientData: routePatient }: ConsultationDetailsParams,
  storedPatient?: Patient,
) {
  const { firstname, middlename, lastname, picture_url } = consultation;
  return {
    id: storedPatient?.id || routePatient?.id || getRequestId(consultation),
    name: storedPatient?.displayname || routePatient?.name || namesCombiner([firstname, middlename, lastname]),
    avatar: routePatient?.profile_url || routePatient?.avatar || picture_url?.url,
  };
}
