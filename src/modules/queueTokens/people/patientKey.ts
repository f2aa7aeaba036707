/**
 * Creates the key of a patient at one doctor, from the back end's id of the patient and the token of the patient
 * record. A token never contains "_".
 */
export const createPatientKey = (patientId: string, token: string) => `${patientId}_${token}`;

/** Returns the token of the patient record that a patient key belongs to. */
export const getTokenFromPatientKey = (patientKey: string) => patientKey.slice(patientKey.lastIndexOf('_') + 1);
