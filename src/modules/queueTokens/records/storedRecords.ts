import { omit } from '@/core/values';

import { getTokenOfPatient, patientKey } from '../people/patientKey';
import { currentPatients, getDistinctPatientName } from '../people/patientNames';
import type { Doctor, DoctorPatientsListState, DoctorRecord, Patient, PatientRecord, TokenDetails } from '../types';

type State = DoctorPatientsListState;

/** What is known after one record's details came in. An entry that is there already keeps its links and its age. */
export function withDetails(
  state: State,
  token: string,
  { patient, doctor, ...reply }: Partial<TokenDetails>,
  time: string,
): State {
  if (!patient || !doctor) return state;
  const key = patientKey(patient.id, token);
  const known = state.data[token];
  const isNews = !known || known.apn !== reply.apn;
  const renewed = { ...(known ?? entry(key, doctor, time)), apn: reply.apn };
  return withNames({
    ...state,
    data: isNews ? { ...state.data, [token]: renewed } : state.data,
    doctors: { ...state.doctors, [doctor.id]: withPatients(doctor, { ...knownPatients(state, doctor), [key]: token }) },
    patients: { ...state.patients, [key]: patientRecord(key, patient) },
    merged: omit(state.merged, token),
    consents: { ...state.consents, [token]: state.consents[token] ?? time },
    blocking: { ...state.blocking, [token]: blockingIn(reply) },
  });
}

/** The same for many at once, which also tells their age. */
export function withBatch(state: State, payload: Record<string, TokenDetails>, time: string): State {
  const next = {
    ...state,
    data: { ...state.data },
    patients: { ...state.patients },
    doctors: { ...state.doctors },
    merged: { ...state.merged },
    consents: { ...state.consents },
    blocking: { ...state.blocking },
  };
  const doctors = new Map<string, DoctorRecord>();
  for (const [token, { patient, doctor, ...reply }] of Object.entries(payload)) {
    if (!patient || !doctor) continue;
    const key = patientKey(patient.id, token);
    const known = state.data[token];
    const record = doctors.get(doctor.id) ?? withPatients(doctor, knownPatients(state, doctor, payload));
    record.patients[key] = token;
    doctors.set(doctor.id, record);
    next.doctors[doctor.id] = record;
    next.data[token] = { ...(known ?? entry(key, doctor, time)), lastUpdated: time, apn: reply.apn };
    next.patients[key] = patientRecord(key, patient);
    next.blocking[token] = blockingIn(reply);
    next.consents[token] ??= time;
    delete next.merged[token];
  }
  return withNames(next);
}

/** Forgets a record, and its doctor where the account has no other record there. */
export function withoutRecord(state: State, token: string): State {
  const known = state.data[token];
  if (!known) return state;
  const doctor = state.doctors[known.doctor];
  const others = Object.entries(doctor?.patients ?? {}).filter(([, held]) => held !== token);
  return withNames({
    ...state,
    data: omit(state.data, token),
    patients: omit(state.patients, known.patient),
    doctors:
      doctor && others.length
        ? { ...state.doctors, [doctor.id]: withPatients(doctor, Object.fromEntries(others)) }
        : omit(state.doctors, known.doctor),
    consents: omit(state.consents, token),
    merged: omit(state.merged, token),
    pendingTokens: [],
  });
}

/** Each patient with the name to show, which tells a father from a son of the same name. */
export function withNames(state: State): State {
  const others = currentPatients(state);
  const named = Object.entries(state.patients).map(([key, patient]) => {
    const displayname = getDistinctPatientName(others, patient, 'wholeName');
    return [key, displayname === patient.displayname ? patient : { ...patient, displayname }];
  });
  return { ...state, patients: Object.fromEntries(named) };
}

const patientRecord = (key: string, patient: Patient): PatientRecord => ({
  ...patient,
  _id: patient.id,
  id: key,
  displayname: patient.name,
});

const blockingIn = ({ blockbooking = false, blockmessage = false }: Partial<TokenDetails>) => ({
  blockbooking,
  blockmessage,
});

const entry = (patient: string, { id }: Doctor, lastUpdated: string) => ({ patient, doctor: id, lastUpdated });

const withPatients = (doctor: Doctor, patients: DoctorRecord['patients']): DoctorRecord => ({ ...doctor, patients });

/** The account's patients at a doctor, less those whose record is gone or comes in anew. */
function knownPatients({ data, doctors }: State, { id }: Doctor, renewed: object = {}): DoctorRecord['patients'] {
  const known = Object.entries(doctors[id]?.patients ?? {});
  return Object.fromEntries(
    known.filter(([key]) => getTokenOfPatient(key) in data && !(getTokenOfPatient(key) in renewed)),
  );
}
