import { useRead } from '@/core/reading/useRead';
import { adviceFor, TRY_LATER } from '@/core/requests/adviceFor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { fetchDoctorAndPatient } from '@/modules/queueTokens/service';

/**
 * Fetches the doctor and the patient of a patient record. If the store already contains them, they are returned
 * immediately.
 */
export function useDoctorAndPatientQuery(token = '') {
  const { hasFailed, isBusy, failure, refresh } = useRead(() => fetchDoctorAndPatient(token), [token]);
  const { doctor, patient } = useDoctorAndPatient(token);
  const isMerged = useAppSelector((state) => token in state.DoctorPatientsList.merged);
  return {
    doctor,
    patient,
    isMerged,
    isLoaded: Boolean(patient) || isMerged,
    /** For `LoadingOrError`. A successful response without a patient also counts as a failure. */
    loadingProps: { hasFailed: !isBusy, advice: hasFailed ? adviceFor(failure) : TRY_LATER, onRetry: refresh },
  };
}
