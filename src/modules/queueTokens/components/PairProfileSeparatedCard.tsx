import { useDoctorAndPatient } from '../people/useDoctorAndPatient';
import { PatientProfileItem } from './PatientProfileItem';

/** Whom a patient record joins: the doctor and the patient. Nothing while the app knows neither. */
export function PairProfileSeparatedCard({ token }: { token: string }) {
  const { doctor, patient } = useDoctorAndPatient(token);
  return (
    <>
      {doctor && <PatientProfileItem item={{ ...doctor, subtitle: 'Doctor' }} />}
      {patient && <PatientProfileItem item={{ ...patient, name: patient.displayname, subtitle: 'Patient' }} />}
    </>
  );
}
