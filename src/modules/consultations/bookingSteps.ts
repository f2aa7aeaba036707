import type { AppointmentListName } from '@/modules/appointments/constants';
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import { Language } from '@/texts/Language';

import type { Consultation } from './types';

const scheduleStep = Language.get('txt391');
const profileStep = Language.get('txt392');
const verificationStep = Language.get('txt393');
const paymentStep = Language.get('txt394');
const healthCardStep = Language.get('txt395');

/** "loa": the patient pays with a health card. "new": the doctor doesn't have a record of the patient yet. */
const stepStates = {
  direct_new: [scheduleStep, profileStep, verificationStep, paymentStep],
  direct_old: [scheduleStep, profileStep, paymentStep],
  loa_new: [scheduleStep, profileStep, verificationStep, healthCardStep],
  loa_old: [scheduleStep, profileStep, healthCardStep],
};

/** `listNameOrPatientType` is a consultation's `_eventType` or `matchtype`. `hmo` is the insurer's code. */
export function getBookingSteps(listNameOrPatientType?: string, hmo?: string): string[] {
  const isNewPatient = listNameOrPatientType === 'newRequests' || listNameOrPatientType === 'new';
  const paymentType = hmo ? 'loa' : 'direct';
  const patientType = isNewPatient ? 'new' : 'old';
  return stepStates[`${paymentType}_${patientType}`];
}

/** Returns the params of the cancellation form. `routeConsultation` sometimes only has an ID. */
export function getCancelParams(routeConsultation: Consultation, fetchedConsultation: Consultation) {
  return {
    _eventType: getListName(routeConsultation, fetchedConsultation.matchtype),
    requestid: getRequestId(fetchedConsultation) || getRequestId(routeConsultation),
    token: fetchedConsultation.token || routeConsultation.token,
  };
}

/** The back end doesn't send the list's name. If the route params lack it too, the patient's type determines it. */
function getListName(routeConsultation: Consultation, fetchedPatientType?: string): AppointmentListName {
  const patientType = routeConsultation.matchtype ?? fetchedPatientType;
  const listOfPatientType = patientType === 'new' ? 'newRequests' : 'pending';
  return routeConsultation._eventType ?? listOfPatientType;
}
