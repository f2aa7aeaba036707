import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombiner } from '@/core/text';
import { EMPTY_VALUES } from '@/core/values';
import { findOriginalAppointment, findReplacement } from '@/modules/appointments/groups/upcomingAppointments';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import type { Statuses } from './constants';
import type { Consultation, ConsultedDoctor } from './types';

const emptyConsultation: Consultation = EMPTY_VALUES.object;
const emptyDoctor: ConsultedDoctor = EMPTY_VALUES.object;

/** Returns the token of the patient record. An invitation has this token in `patienttoken`. */
export const getRecordToken = ({ token, patienttoken }: Consultation) => token || patienttoken;

/** If the patient has moved the appointment to another date, returns the request ID of the new appointment. */
export const useReplacementId = (recordToken = '', appointment: Consultation = emptyConsultation) =>
  useAppSelector(({ EventsList }) => findReplacement(EventsList, recordToken, appointment)?.requestid);

/** If the patient has asked to move an appointment to another date, returns the old appointment. */
export const useOriginalAppointment = (recordToken = '', moveRequest: Consultation = emptyConsultation) =>
  useAppSelector(({ EventsList }) => findOriginalAppointment(EventsList, recordToken, moveRequest));

/** Returns the doctor of the patient record. Without a patient record, returns the doctor from the directory. */
function useStoredDoctor(consultation: Consultation): ConsultedDoctor {
  return useAppSelector(({ DoctorPatientsList, Booking }) => {
    const patientRecord = DoctorPatientsList.data[getRecordToken(consultation) ?? ''];
    if (patientRecord) return DoctorPatientsList.doctors[patientRecord.doctor] ?? emptyDoctor;
    return Booking.doctorData[consultation.usertag ?? ''] ?? emptyDoctor;
  });
}

export function useDoctorUser(consultation: Consultation = emptyConsultation) {
  const doctor = useStoredDoctor(consultation);
  const { doctorfirstname, doctormiddlename, doctorlastname } = consultation;
  // The back end uses several fields for the usertag and for the name.
  const usertag = doctor.usertag || doctor.profiletag || consultation.usertag || doctor.id;
  const combinedName = namesCombiner([doctorfirstname, doctormiddlename, doctorlastname]);
  const name = getDoctorName(doctor) || getDoctorName(consultation) || combinedName;
  const avatar = doctor.profile_url || doctor.avatar || consultation.profile_url || consultation.avatar;
  const mainspecialty = (doctor.mainspecialty || consultation.mainspecialty || '').trim();
  return useMemo(
    () => ({ ...userMaker({ id: usertag, name, avatar }), mainspecialty, usertag }),
    [usertag, name, avatar, mainspecialty],
  );
}

const getDoctorName = ({ displayname, doctorname, name }: ConsultedDoctor | Consultation) =>
  displayname || doctorname || name;

export function usePatientUser(consultation: Consultation = emptyConsultation) {
  const { patient } = useDoctorAndPatient(getRecordToken(consultation));
  const { firstname, middlename, lastname } = consultation;
  // Without a patient record, the ID of the consultation replaces the patient's ID.
  const patientId = patient?.id || consultation.id;
  const patientName = patient?.displayname || namesCombiner([firstname, middlename, lastname]);
  return useMemo(() => userMaker({ id: patientId, name: patientName }), [patientId, patientName]);
}

export function useClinicName(consultation: Consultation = emptyConsultation): string {
  const { clinics } = useStoredDoctor(consultation);
  if (consultation.clinicname) return consultation.clinicname;
  const clinic = clinics?.find(({ clinicid }) => String(clinicid) === String(consultation.clinicid));
  return clinic?.name || '';
}

const statusesWithCalls: Statuses = ['Queued', 'Complete', 'Serving'];

/**
 * A call belongs to a patient record, and doesn't say for which appointment it is. So the call is only returned if an
 * appointment with this `status` can have a call.
 */
export const useActiveCalls = (recordToken?: string, status?: Consultation['status']) =>
  useAppSelector(({ Call }) => {
    const canHaveCall = !!recordToken && statusesWithCalls.includes(status);
    return canHaveCall ? Call.calls.find((call) => call.token === recordToken) : undefined;
  });
