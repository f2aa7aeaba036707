import { store } from '@/core/store/store';
import type { MediaPayload } from '@/modules/selectors/types';
import type { ViewerParams } from '@/modules/viewers/types';
import { Language } from '@/texts/Language';

/** A doctor's file, which has a `token`, or one that the patient has uploaded. */
export type LabRequestRecord = ViewerParams & { fileCardType?: 'uploaded' };

/** The doctor and the patient of a record, as far as they are known now. */
export function getDoctorAndPatient(token = '') {
  const { data, doctors, patients } = store.getState().DoctorPatientsList;
  const entry = data[token];
  return { doctor: entry && doctors[entry.doctor], patient: entry && patients[entry.patient] };
}

/** A request as its card shows it: a doctor's with the names of its people. */
export function createFinalPrescriptionItem(request: LabRequestRecord): LabRequestRecord {
  if (!request.token) return { ...request, fileCardType: 'uploaded' };
  const { doctor, patient } = getDoctorAndPatient(request.token);
  return {
    ...request,
    doctorName: doctor?.displayname || doctor?.name,
    patientName: patient?.displayname,
    title: undefined,
  };
}

export const uploadedRequest = (upload: MediaPayload): LabRequestRecord => ({
  title: Language.get('txt327'),
  fileCardType: 'uploaded',
  ...upload,
});
