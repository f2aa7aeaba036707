/** Names a patient at one doctor: the back end's id of the patient and the token, which never has a "_". */
export const patientKey = (patientId: string, token: string) => `${patientId}_${token}`;

export const getTokenOfPatient = (key: string) => key.slice(key.lastIndexOf('_') + 1);
