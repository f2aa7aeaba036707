import { useMemo } from 'react';

import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombiner } from '@/core/text';
import { EMPTY_VALUES } from '@/core/values';
import { findOriginalAppointment, findReplacement } from '@/modules/appointments/groups/upcomingAppointments';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import type { Statuses } from './constants';
import type { Consultation, ConsultedDoctor } from './types';

const none: Consultation & ConsultedDoctor = EMPTY_VALUES.object;

export const getPatientToken = ({ token, patienttoken }: Consultation) => token || patienttoken;

/** The visit that the clinic has accepted in place of this one. */
export const useMovedTo = (token = '', visit: Consultation = none) =>
  useAppSelector(({ EventsList }) => findReplacement(EventsList, token, visit)?.requestid);

/** The visit that the patient wanted to move by this request, while the clinic still expects her for it. */
export const useExpectedVisit = (token = '', request: Consultation = none) =>
  useAppSelector(({ EventsList }) => findOriginalAppointment(EventsList, token, request));

/** The doctor of the patient's record; the directory's only where the account has no such record. */
function useLocalDoctorData(record: Consultation = none): ConsultedDoctor {
  return useAppSelector(({ DoctorPatientsList: { data, doctors }, Booking }) => {
    const entry = data[getPatientToken(record) ?? ''];
    return (entry ? doctors[entry.doctor] : Booking.doctorData[record.usertag ?? '']) ?? none;
  });
}

export function useDoctorUser(record: Consultation = none) {
  const stored = useLocalDoctorData(record);
  const id = stored.usertag || stored.profiletag || record.usertag || stored.id;
  const name =
    nameOf(stored) ||
    nameOf(record) ||
    namesCombiner([record.doctorfirstname, record.doctormiddlename, record.doctorlastname]);
  const avatar = stored.profile_url || stored.avatar || record.profile_url || record.avatar;
  const mainspecialty = (stored.mainspecialty || record.mainspecialty || '').trim();
  return useMemo(
    () => ({ ...userMaker({ id, name, avatar }), mainspecialty, usertag: id }),
    [id, name, avatar, mainspecialty],
  );
}

const nameOf = ({ displayname, doctorname, name }: ConsultedDoctor | Consultation) => displayname || doctorname || name;

export function usePatientUser(record: Consultation = none) {
  const { patient } = useDoctorAndPatient(getPatientToken(record));
  const id = patient?.id || record.id;
  const name = patient?.displayname || namesCombiner([record.firstname, record.middlename, record.lastname]);
  return useMemo(() => userMaker({ id, name }), [id, name]);
}

export function useClinicName(record: Consultation = none): string {
  const { clinics } = useLocalDoctorData(record);
  return record.clinicname || clinics?.find(({ clinicid }) => String(clinicid) === String(record.clinicid))?.name || '';
}

const withCalls: Statuses = ['Queued', 'Complete', 'Serving'];

/** A patient record's call, which says nothing about its requests that are open, cancelled or skipped. */
export const useActiveCalls = (token?: string, status?: Consultation['status']) =>
  useAppSelector(({ Call }) =>
    token && withCalls.includes(status) ? Call.calls.find((call) => call.token === token) : undefined,
  );
