import { useAppSelector } from '@/core/store/useAppSelector';

/** The doctor and the patient of a record, as far as the app knows them. */
export function useDoctorAndPatient(token = '') {
  const entry = useAppSelector((state) => state.DoctorPatientsList.data[token]);
  const doctor = useAppSelector((state) => state.DoctorPatientsList.doctors[entry?.doctor ?? '']);
  const patient = useAppSelector((state) => state.DoctorPatientsList.patients[entry?.patient ?? '']);
  return { doctor, patient };
}
