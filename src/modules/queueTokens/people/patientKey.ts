/**
 * Creates the key of a patient at one doctor, from the back end's id of the patient and the token of the patient
 * record. A token never contains "_".
 */
export const createPatientKey = (patientId: string, token: string) => `${patientId}_${token}`;

export const getTokenFromPatientKey = (patientKey: string) => patientKey.slice(patientKey.lastIndexOf('_') + 1);
