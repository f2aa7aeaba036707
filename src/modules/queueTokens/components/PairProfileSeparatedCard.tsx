import { useDoctorAndPatient } from '../people/useDoctorAndPatient';
import { PatientProfileItem } from './PatientProfileItem';

/**
 * Two cards with the doctor and the patient of a patient record (a patient's data at one doctor). A card is missing
 * until the person's details are in the store.
 */
export function PairProfileSeparatedCard({ token }: { token: string }) {
  const { doctor, patient } = useDoctorAndPatient(token);
  // If two patients have the same name, the display name also contains the year of birth.
  const distinctPatientName = patient?.displayname;
  return (
    <>
      {doctor && <PatientProfileItem item={{ ...doctor, subtitle: 'Doctor' }} />}
      {patient && <PatientProfileItem item={{ ...patient, name: distinctPatientName, subtitle: 'Patient' }} />}
    </>
  );
}
