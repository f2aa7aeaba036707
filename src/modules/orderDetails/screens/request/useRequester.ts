import { useAppSelector } from '@/core/store/useAppSelector';
import { useValidRecord } from '@/modules/accounts/validRecord';
import { variroPartner } from '@/modules/orders/partners/constants';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import type { LabRequestForm } from '../../routeNames';

export const requesterNames = (patient?: { firstname?: string; lastname?: string }) => ({
  firstname: patient?.firstname || undefined,
  lastname: patient?.lastname || undefined,
});

/** What the app knows of a lab request before a day and a branch are set. */
export function useRequester(token?: string, uploadid?: string) {
  const tokenObject = useValidRecord(token);
  const { patient } = useDoctorAndPatient(token);
  const mobilenumber = useAppSelector((state) => state.Account.details.mobilenumber);
  const form: LabRequestForm = {
    selectedToken: token,
    uploadid,
    mobilenumber,
    partnercode: variroPartner,
    ...requesterNames(patient),
  };
  return { form, tokenObject, patient };
}
