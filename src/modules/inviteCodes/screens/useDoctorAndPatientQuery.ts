import { useQuery } from '@/core/reading/useQuery';
import { getAdvice, TRY_LATER } from '@/core/requests/getAdvice';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { fetchDoctorAndPatient } from '@/modules/queueTokens/service';

/**
 * Fetches the doctor and the patient of a patient record, which contains a patient's data at one doctor. If the store
 * already contains both, they are returned immediately.
 */
export function useDoctorAndPatientQuery(recordToken = '') {
  const query = useQuery(() => fetchDoctorAndPatient(recordToken), [recordToken]);
  const { doctor, patient } = useDoctorAndPatient(recordToken);
  const isArchivedOrMerged = useAppSelector(({ DoctorPatientsList }) => {
    const { merged: archivedAndMergedRecords } = DoctorPatientsList;
    return recordToken in archivedAndMergedRecords;
  });
  // The back end returns no patient for an archived or merged record, so there is nothing left to load.
  const isLoaded = Boolean(patient) || isArchivedOrMerged;
  const hasFailed = !isLoaded && !query.isBusy;
  // The back end can also return no patient without an error. `getAdvice` would then blame the internet connection.
  const advice = query.failure === undefined ? TRY_LATER : getAdvice(query.failure);
  const loadingProps = { hasFailed, advice, onRetry: query.refresh };
  return { doctor, patient, isArchivedOrMerged, isLoaded, loadingProps };
}
