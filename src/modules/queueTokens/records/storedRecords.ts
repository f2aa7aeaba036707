import { omit } from '@/core/values';

import { createPatientKey, getTokenFromPatientKey } from '../people/patientKey';
import { getActivePatients, getDistinctPatientName } from '../people/patientNames';
import type {
  Doctor,
  DoctorPatientsListState,
  Patient,
  PatientRecordDetails,
  StoredDoctor,
  StoredPatient,
  StoredRecord,
} from '../types';

type State = DoctorPatientsListState;
type DetailsUpdate = { token: string; details: Partial<PatientRecordDetails>; time: string };

/**
 * Stores the details of one patient record (a patient's data at one doctor). Does nothing if the patient or the doctor
 * is missing.
 */
export function storeDetails(state: State, { token, details, time }: DetailsUpdate): State {
  const { patient, doctor, apn: sentPushToken } = details;
  if (!patient || !doctor) return state;
  const patientKey = createPatientKey(patient.id, token);
  const storedRecord = state.data[token] ?? createStoredRecord(patientKey, doctor, time);
  const tokensByPatientKey = { ...getTokensByPatientKey(state, doctor), [patientKey]: token };
  // The record already belongs to the account, so assume that the patient has consented to online consultations.
  // Without an entry in `consents`, `navigateChecker` would open no screens of this record.
  const consentTime = state.consents[token] ?? time;
  const newState = {
    ...state,
    data: replaceRecord(state.data, token, { ...storedRecord, apn: sentPushToken }),
    doctors: { ...state.doctors, [doctor.id]: { ...doctor, patients: tokensByPatientKey } },
    patients: { ...state.patients, [patientKey]: createStoredPatient(patientKey, patient) },
    // The back end returns no details of merged records, so this record isn't merged.
    merged: omit(state.merged, token),
    consents: { ...state.consents, [token]: consentTime },
    blocking: { ...state.blocking, [token]: getBlockedFeatures(details) },
  };
  return makePatientNamesDistinct(newState);
}

/** If the record is unchanged, returns `storedRecords`, because a new object would render all lists again. */
function replaceRecord(storedRecords: State['data'], token: string, updatedRecord: StoredRecord): State['data'] {
  const previousRecord = storedRecords[token];
  // Comparing the push token (`apn`) is enough, because `storeDetails` changes no other field of a stored record.
  const isUnchanged = previousRecord && previousRecord.apn === updatedRecord.apn;
  return isUnchanged ? storedRecords : { ...storedRecords, [token]: updatedRecord };
}

export function storeDetailsBatch(
  state: State,
  detailsByToken: Record<string, PatientRecordDetails>,
  time: string,
): State {
  const newState = {
    ...state,
    data: { ...state.data },
    patients: { ...state.patients },
    doctors: { ...state.doctors },
    merged: { ...state.merged },
    consents: { ...state.consents },
    blocking: { ...state.blocking },
  };
  // Several records in the batch can have the same doctor.
  const updatedDoctors = new Map<string, StoredDoctor>();
  for (const [token, details] of Object.entries(detailsByToken)) {
    const { patient, doctor, apn: sentPushToken } = details;
    if (!patient || !doctor) continue;
    const patientKey = createPatientKey(patient.id, token);
    const updatedDoctor = updatedDoctors.get(doctor.id) ?? {
      ...doctor,
      // Leave out the records of this batch, because this loop adds them.
      patients: getTokensByPatientKey(state, doctor, { excludedRecords: detailsByToken }),
    };
    updatedDoctor.patients[patientKey] = token;
    updatedDoctors.set(doctor.id, updatedDoctor);
    newState.doctors[doctor.id] = updatedDoctor;
    const storedRecord = state.data[token] ?? createStoredRecord(patientKey, doctor, time);
    newState.data[token] = { ...storedRecord, lastUpdated: time, apn: sentPushToken };
    newState.patients[patientKey] = createStoredPatient(patientKey, patient);
    newState.blocking[token] = getBlockedFeatures(details);
    newState.consents[token] ??= time;
    delete newState.merged[token];
  }
  return makePatientNamesDistinct(newState);
}

/** Removes a patient record. If the account has no other record at the same doctor, also removes the doctor. */
export function removeRecord(state: State, token: string): State {
  const { data: storedRecords, patients, doctors, consents, merged: mergedRecords } = state;
  const removedRecord = storedRecords[token];
  if (!removedRecord) return state;
  const newState = {
    ...state,
    data: omit(storedRecords, token),
    patients: omit(patients, removedRecord.patient),
    doctors: removeFromDoctor(doctors, removedRecord.doctor, token),
    consents: omit(consents, token),
    merged: omit(mergedRecords, token),
    // Nothing uses this list, so removing all of its tokens does no harm.
    pendingTokens: [],
  };
  // Another patient with the same name may no longer need the year of birth in the display name.
  return makePatientNamesDistinct(newState);
}

function removeFromDoctor(doctors: State['doctors'], doctorId: string, removedToken: string): State['doctors'] {
  const doctor = doctors[doctorId];
  const tokensByPatientKey = doctor?.patients ?? {};
  const remainingEntries = Object.entries(tokensByPatientKey).filter(([, token]) => token !== removedToken);
  if (!doctor || !remainingEntries.length) return omit(doctors, doctorId);
  return { ...doctors, [doctor.id]: { ...doctor, patients: Object.fromEntries(remainingEntries) } };
}

/** Updates the patients' display names, which contain the year of birth if two patients have the same name. */
export function makePatientNamesDistinct(state: State): State {
  const activePatients = getActivePatients(state);
  const patients = Object.entries(state.patients).map(([patientKey, patient]) => {
    const displayname = getDistinctPatientName(activePatients, patient, 'wholeName');
    const isNameUnchanged = displayname === patient.displayname;
    return [patientKey, isNameUnchanged ? patient : { ...patient, displayname }];
  });
  return { ...state, patients: Object.fromEntries(patients) };
}

const createStoredRecord = (patientKey: string, doctor: Doctor, time: string): StoredRecord => ({
  patient: patientKey,
  doctor: doctor.id,
  lastUpdated: time,
});

const createStoredPatient = (patientKey: string, patient: Patient): StoredPatient => ({
  ...patient,
  _id: patient.id,
  id: patientKey,
  displayname: patient.name,
});

const getBlockedFeatures = ({ blockbooking = false, blockmessage = false }: Partial<PatientRecordDetails>) => ({
  blockbooking,
  blockmessage,
});

/**
 * Returns the tokens of the account's patient records at a doctor, by patient key (see `createPatientKey`). Leaves out
 * records that are excluded or no longer stored.
 */
function getTokensByPatientKey(
  { data: storedRecords, doctors }: State,
  doctor: Doctor,
  { excludedRecords = {} }: { excludedRecords?: Record<string, unknown> } = {},
): StoredDoctor['patients'] {
  const tokensByPatientKey = doctors[doctor.id]?.patients ?? {};
  const remainingEntries = Object.entries(tokensByPatientKey).filter(([patientKey]) => {
    const token = getTokenFromPatientKey(patientKey);
    return token in storedRecords && !(token in excludedRecords);
  });
  return Object.fromEntries(remainingEntries);
}
