import { useDoctorAndPatient } from '../people/useDoctorAndPatient';
import { PatientProfileItem } from './PatientProfileItem';

/** The doctor and the patient of a patient record, each as a card. Renders only the people that the app knows. */
export function PairProfileSeparatedCard({ token }: { token: string }) {
  const { doctor, patient } = useDoctorAndPatient(token);
  return (
    <>
      {doctor && <PatientProfileItem item={{ ...doctor, subtitle: 'Doctor' }} />}
      {patient && <PatientProfileItem item={{ ...patient, name: patient.displayname, subtitle: 'Patient' }} />}
    </>
  );
}
