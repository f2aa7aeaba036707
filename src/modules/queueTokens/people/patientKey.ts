/** Identifies a patient at one doctor. The key ends with the patient record's token. Tokens never contain "_". */
export const createPatientKey = (patientId: string, token: string) => `${patientId}_${token}`;

export const getTokenFromPatientKey = (patientKey: string) => patientKey.slice(patientKey.lastIndexOf('_') + 1);
