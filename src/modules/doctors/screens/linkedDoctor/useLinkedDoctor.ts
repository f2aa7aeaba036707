import { useMemo } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useQuery } from '@/core/reading/useQuery';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AccountRemovePatientToken } from '@/modules/accounts/details';
import { groupDoctorClinicSchedules } from '@/modules/directory/schedules/clinicGroups';
import { getAvailableHMOBasedOnClinicSchedules, getHMOPartnersList } from '@/modules/directory/schedules/healthCards';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { type AnyPerson, userMaker } from '@/modules/queueTokens/people/userMaker';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import type { StoredDoctor } from '@/modules/queueTokens/types';

/**
 * Returns the data of a linked doctor from the store. A linked doctor has a record of at least one of the account's
 * patients.
 */
export function useLinkedDoctor(doctorID = '') {
  const doctorsAndPatients = useAppSelector((state) => state.DoctorPatientsList);
  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);
  const partners = useAppSelector((state) => state.Partner.partners);
  // `doctorsSave` and `patientsSave` contain doctors and patients that older versions of the app have saved.
  const savedDoctor = useAppSelector(({ System }) => System.doctorsSave[doctorID]) as Partial<StoredDoctor> | undefined;
  const savedPatients = useAppSelector(({ System }) => System.patientsSave) as Record<string, AnyPerson | undefined>;
  const fetchedDoctor = doctorsAndPatients.doctors[doctorID];

  const { failure } = useQuery(() => refreshDoctor(doctorID), [doctorID], { refetchOnFocus: true });

  const tokensByPatient = { ...savedDoctor?.patients, ...fetchedDoctor?.patients };
  const profiles = patientRecords.flatMap((patientRecord) => {
    const recordDetails = doctorsAndPatients.data[patientRecord.token];
    const patientKey = recordDetails?.patient ?? '';
    const token = tokensByPatient[patientKey];
    if (recordDetails?.doctor !== doctorID || !token) return [];
    const patient = savedPatients[patientKey] ?? doctorsAndPatients.patients[patientKey];
    const { name, avatar } = userMaker(patient);
    return { token, name, avatar, merged: Boolean(doctorsAndPatients.merged[token]) };
  });

  const clinicsAndHealthCards = useMemo(() => {
    const { combined: bookableClinics, justVisible: otherClinics } = groupDoctorClinicSchedules(fetchedDoctor);
    const { availableHMOs } = getAvailableHMOBasedOnClinicSchedules(
      getHMOPartnersList(partners),
      fetchedDoctor?.hmos,
      bookableClinics.clinicIDsObj,
    );
    const getClinics = ({ clinicIDs, clinicIDsObj: clinicsByID }: typeof bookableClinics) =>
      clinicIDs.flatMap((clinicID) => clinicsByID[clinicID] ?? []);
    return { availableHMOs, clinics: [...getClinics(bookableClinics), ...getClinics(otherClinics)] };
  }, [fetchedDoctor, partners]);

  const hasDoctor = Boolean(fetchedDoctor || savedDoctor);
  return {
    doctor: hasDoctor ? { ...savedDoctor, ...fetchedDoctor } : undefined,
    fetchedDoctor,
    isOutdated: !fetchedDoctor || failure !== undefined,
    profiles,
    ...clinicsAndHealthCards,
  };
}

/** Fetches the patient records at the doctor again, because they contain the doctor's fees and schedules. */
async function refreshDoctor(doctorID: string): Promise<void> {
  const { Account, DoctorPatientsList } = store.getState();
  const storedRecords = DoctorPatientsList.data;
  const recordsAtDoctor = Account.details.validTokenObjects.filter(
    ({ token }) => storedRecords[token]?.doctor === doctorID,
  );
  // `verifyAndGetTokenDetailsBatched` returns a failure instead of rejecting, but `useQuery` needs a rejection.
  const failure = await verifyAndGetTokenDetailsBatched(recordsAtDoctor, storedRecords);
  if (failure) return Promise.reject(failure);
}

/**
 * Returns a function that asks for a confirmation and then removes a patient record (a patient's data at one doctor)
 * from the account.
 */
export function usePatientRecordRemoval() {
  const confirm = useConfirm();
  const [removePatientRecord] = useAsyncAction(async (recordToken: string) => {
    const pressedButton = await confirm({
      heading: 'Do you really want to delete this profile?',
      primaryActionTitle: 'No',
      secondaryActionTitle: 'Yes',
    });
    const isYesPressed = pressedButton === 'SECONDARY';
    if (!isYesPressed) return;
    await AccountRemovePatientToken(recordToken).catch(() =>
      showError('The profile could not be deleted. Please try again.'),
    );
  });
  return removePatientRecord;
}
