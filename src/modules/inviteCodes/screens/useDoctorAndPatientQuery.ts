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
  const query = useQuery(() => fetchDoctorAndPatient(token), [token]);
  const { doctor, patient } = useDoctorAndPatient(token);
  const isMerged = useAppSelector((state) => token in state.DoctorPatientsList.merged);
  const isLoaded = Boolean(patient) || isMerged;
  const advice = query.hasFailed ? getAdvice(query.failure) : TRY_LATER;
  // A successful response without the patient is also an error for the user.
  const hasLoadingFailed = !isLoaded && !query.isBusy;
  const loadingProps = { hasFailed: hasLoadingFailed, advice, onRetry: query.refresh };
  return { doctor, patient, isMerged, isLoaded, loadingProps };
}
