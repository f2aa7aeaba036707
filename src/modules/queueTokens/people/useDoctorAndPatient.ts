import { useAppSelector } from '@/core/store/useAppSelector';

/**
 * Returns the doctor and the patient of a patient record (a patient's data at one doctor). Both are `undefined` until
 * their details are in the store.
 */
export function useDoctorAndPatient(token = '') {
  const storedRecord = useAppSelector((state) => state.DoctorPatientsList.data[token]);
  const doctor = useAppSelector((state) => state.DoctorPatientsList.doctors[storedRecord?.doctor ?? '']);
  const patient = useAppSelector((state) => state.DoctorPatientsList.patients[storedRecord?.patient ?? '']);
  return { doctor, patient };
}
