import { useQuery } from '@/core/reading/useQuery';
import { getAdvice, TRY_LATER } from '@/core/requests/getAdvice';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { fetchDoctorAndPatient } from '@/modules/queueTokens/service';

/**
 * Fetches the doctor and the patient of a patient record (a patient's data at one doctor). If the store already
 * contains both, they are returned immediately.
 */
export function useDoctorAndPatientQuery(token = '') {
  const { hasFailed, isBusy, failure, refresh } = useQuery(() => fetchDoctorAndPatient(token), [token]);
  const { doctor, patient } = useDoctorAndPatient(token);
  const isMerged = useAppSelector((state) => token in state.DoctorPatientsList.merged);
  const isLoaded = Boolean(patient) || isMerged;
  const advice = hasFailed ? getAdvice(failure) : TRY_LATER;
  // `LoadingOrError` is only rendered while the patient is missing. So if no request is in flight, loading has failed,
  // even if the last response was successful.
  const loadingProps = { hasFailed: !isBusy, advice, onRetry: refresh };
  return { doctor, patient, isMerged, isLoaded, loadingProps };
}
