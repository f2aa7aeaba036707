import { useAppSelector } from '@/core/store/useAppSelector';

import { currentPatients, getDistinctPatientName, type NameForm } from './patientNames';
import type { AnyPerson } from './userMaker';

/** "Maria" for Maria Teresa Santos, or as much more as tells her from the account's other patients. */
export function usePatientName(patient: AnyPerson = {}, shortest?: NameForm): string {
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  const merged = useAppSelector((state) => state.DoctorPatientsList.merged);
  const requests = useAppSelector((state) => state.EventsList.newRequestsData);
  return getDistinctPatientName(
    [...currentPatients({ patients, merged }), ...Object.values(requests)],
    patient,
    shortest,
  );
}
