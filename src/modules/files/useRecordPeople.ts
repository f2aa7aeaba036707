import { useAppSelector } from '@/core/store/useAppSelector';

/** The doctor and the patient of a record, and its credential while the account may use it. */
export function useRecordPeople(token = '') {
  const entry = useAppSelector((state) => state.DoctorPatientsList.data[token]);
  return {
    tokenObject: useAppSelector((state) => state.Account.details.validTokenObjectsByToken[token]),
    doctor: useAppSelector((state) => entry && state.DoctorPatientsList.doctors[entry.doctor]),
    patient: useAppSelector((state) => entry && state.DoctorPatientsList.patients[entry.patient]),
  };
}
