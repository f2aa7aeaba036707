import { useAppSelector } from '@/core/store/useAppSelector';

export function useDoctorFromToken(token = '') {
  const doctorID = useAppSelector((state) => state.DoctorPatientsList.data[token]?.doctor);
  const doctor = useAppSelector((state) => state.DoctorPatientsList.doctors[doctorID ?? '']);
  return { doctorID, doctor };
}
