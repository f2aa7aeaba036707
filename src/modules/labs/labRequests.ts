import { store } from '@/core/store/store';
import type { MediaPayload } from '@/modules/selectors/types';
import type { ViewerParams } from '@/modules/viewers/types';
import { Language } from '@/texts/Language';

/**
 * A doctor's lab request, or a file that the patient has uploaded. Only a doctor's lab request has a `token`, which
 * identifies the patient's record at this doctor.
 */
export type LabRequest = ViewerParams & { fileCardType?: 'uploaded' };

/**
 * Returns the doctor and the patient of a patient record. Each field is `undefined` until its data has been fetched.
 */
export function getDoctorAndPatient(token = '') {
  const { data: patientRecords, doctors, patients } = store.getState().DoctorPatientsList;
  const patientRecord = patientRecords[token];
  return {
    doctor: patientRecord && doctors[patientRecord.doctor],
    patient: patientRecord && patients[patientRecord.patient],
  };
}

/** Adds the fields that the card of the lab request shows, such as the names of the doctor and the patient. */
export function createFinalPrescriptionItem(labRequest: LabRequest): LabRequest {
  const { token: recordToken } = labRequest;
  if (!recordToken) return { ...labRequest, fileCardType: 'uploaded' };
  const { doctor, patient } = getDoctorAndPatient(recordToken);
  return {
    ...labRequest,
    doctorName: doctor?.displayname || doctor?.name,
    patientName: patient?.displayname,
    // Without a `title`, the card shows a title with the name of the doctor.
    title: undefined,
  };
}

export const createUploadedRequest = (upload: MediaPayload): LabRequest => ({
  title: Language.get('txt327'),
  fileCardType: 'uploaded',
  ...upload,
});
