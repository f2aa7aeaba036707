import { useAppSelector } from '@/core/store/useAppSelector';
import { variroPartner } from '@/modules/orders/partners/constants';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import type { LabRequestForm } from '../../routeNames';

export const getPatientNames = (patient?: { firstname?: string; lastname?: string }) => ({
  firstname: patient?.firstname || undefined,
  lastname: patient?.lastname || undefined,
});

/** Fills in the form for a doctor's lab request, except the date and the branch. */
export function useLabRequestForm(token?: string, uploadid?: string) {
  const { patient } = useDoctorAndPatient(token);
  const mobilenumber = useAppSelector((state) => state.Account.details.mobilenumber);
  const form: LabRequestForm = {
    selectedToken: token,
    uploadid,
    mobilenumber,
    partnercode: variroPartner,
    ...getPatientNames(patient),
  };
  return { form, patient };
}
