import { useRead } from '@/core/reading/useRead';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { fetchDoctorAndPatient } from '@/modules/queueTokens/service';

/** Whom one of the account's records joins. What the phone knows shows at once, while it is fetched anew. */
export function useDoctorAndPatientQuery(token = '') {
  const { hasFailed, isBusy, failure, refresh } = useRead(() => fetchDoctorAndPatient(token), [token]);
  const people = useDoctorAndPatient(token);
  const isMerged = useAppSelector((state) => token in state.DoctorPatientsList.merged);
  const advice = hasFailed ? adviceFor(failure) : TRY_LATER;
  return {
    ...people,
    isMerged,
    isKnown: Boolean(people.patient) || isMerged,
    reading: { hasFailed: !isBusy, advice, onRetry: refresh },
  };
}
