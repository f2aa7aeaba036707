import { useMemo } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useRead } from '@/core/reading/useRead';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AccountRemovePatientToken } from '@/modules/accounts/details';
import { groupDoctorClinicSchedules } from '@/modules/directory/schedules/clinicGroups';
import { getAvailableHMOBasedOnClinicSchedules, getHMOPartnersList } from '@/modules/directory/schedules/healthCards';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { type AnyPerson, userMaker } from '@/modules/queueTokens/people/userMaker';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';
import type { DoctorRecord } from '@/modules/queueTokens/types';

/** What the store holds of one of the account's doctors. An older version of the app may have left a copy. */
export function useLinkedDoctor(doctorID = '') {
  const { doctors, patients, data, merged } = useAppSelector((state) => state.DoctorPatientsList);
  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const saved = useAppSelector((state) => state.System.doctorsSave[doctorID]) as Partial<DoctorRecord> | undefined;
  const patientsSave = useAppSelector((state) => state.System.patientsSave) as Record<string, AnyPerson | undefined>;
  const partners = useAppSelector((state) => state.Partner.partners);
  const live = doctors[doctorID];

  // Fees and hours may have changed since the app started. What came in lately isn't asked for again.
  const { failure } = useRead(
    async () => {
      const { Account, DoctorPatientsList } = store.getState();
      const entries = DoctorPatientsList.data;
      const own = Account.details.validTokenObjects.filter(({ token }) => entries[token]?.doctor === doctorID);
      const failure = await verifyAndGetTokenDetailsBatched(own, entries);
      if (failure) return Promise.reject(failure);
    },
    [doctorID],
    { refetchOnFocus: true },
  );

  const tokens = { ...saved?.patients, ...live?.patients };
  const profiles = records.flatMap((record) => {
    const { doctor, patient = '' } = data[record.token] ?? {};
    const token = doctor === doctorID && tokens[patient];
    if (!token) return [];
    const { name, avatar } = userMaker(patientsSave[patient] ?? patients[patient]);
    return { token, name, avatar, merged: Boolean(merged[token]) };
  });

  const offer = useMemo(() => {
    const { combined, justVisible } = groupDoctorClinicSchedules(live);
    const cards = getAvailableHMOBasedOnClinicSchedules(
      getHMOPartnersList(partners),
      live?.hmos,
      combined.clinicIDsObj,
    );
    const clinics = [combined, justVisible].flatMap(({ clinicIDs, clinicIDsObj }) =>
      clinicIDs.flatMap((id) => clinicIDsObj[id] ?? []),
    );
    return { availableHMOs: cards.availableHMOs, clinics };
  }, [live, partners]);

  const isOutdated = !live || failure !== undefined;
  return { doctor: (live || saved) && { ...saved, ...live }, live, isOutdated, profiles, ...offer };
}

/** Asks, and then takes a profile out of the account: one at a time. */
export function useProfileRemoval() {
  const ask = useConfirm();
  const [askToRemove] = useAsyncAction(async (token: string) => {
    const answer = await ask({
      heading: 'Do you really want to delete this profile?',
      primaryActionTitle: 'No',
      secondaryActionTitle: 'Yes',
    });
    if (answer !== 'SECONDARY') return;
    await AccountRemovePatientToken(token).catch(() =>
      showError('The profile could not be deleted. Please try again.'),
    );
  });
  return askToRemove;
}
