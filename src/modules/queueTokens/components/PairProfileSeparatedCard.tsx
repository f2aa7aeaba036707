import { useDoctorAndPatient } from '../people/useDoctorAndPatient';
import { PatientProfileItem } from './PatientProfileItem';

/**
 * Two cards with the doctor and the patient of a patient record (a patient's data at one doctor). A card is missing
 * until the person's details are in the store.
 */
export function PairProfileSeparatedCard({ token }: { token: string }) {
  const { doctor, patient } = useDoctorAndPatient(token);
  return (
    <>
      {doctor && <PatientProfileItem item={{ ...doctor, subtitle: 'Doctor' }} />}
      {patient && <PatientProfileItem item={{ ...patient, name: patient.displayname, subtitle: 'Patient' }} />}
    </>
  );
}
