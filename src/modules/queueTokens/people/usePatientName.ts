import { useAppSelector } from '@/core/store/useAppSelector';

import { type NameForm, patientNameAmong } from './patientNames';
import type { AnyPerson } from './userMaker';

/** "Maria" for Maria Teresa Santos, or as much more as tells her from the account's other patients. */
export function usePatientName(patient: AnyPerson = {}, shortest?: NameForm): string {
  const patients = useAppSelector((state) => state.DoctorPatientsList.patients);
  const requests = useAppSelector((state) => state.EventsList.newRequestsData);
  return patientNameAmong([...Object.values(patients), ...Object.values(requests)], patient, shortest);
}
