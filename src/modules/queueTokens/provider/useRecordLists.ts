import { useEffect, useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { System } from '@/core/slices/system';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { channelIDCreator, DefaultRawChannels } from '@/modules/messaging/channels';

import type { TokenDataValue } from './TokenData';

/**
 * The chat with the app's own announcements. This object has the form of a valid patient record (a patient's data at
 * one doctor), so that the inbox lists the chat. The app never sends this object to the back end.
 */
const fakeRecordForAnnouncements = { verified: true, accesstoken: 'systemchat', token: DefaultRawChannels.serverChat };

export const InitialData: TokenDataValue['data'] = {
  unclaimedMigrationTokens: [],
  unclaimedMigrationTokensByDoctor: {},
  doctorsList: [],
  targetIDs: {},
  targetIDsTokens: [],
};

/** Returns the lists of doctors and chats that belong to the account's patient records. */
export function useRecordLists(): TokenDataValue['data'] {
  const patientRecords = useAppSelector((state) => state.Account.details.validTokenObjects);
  const doctorsList = useAppSelector(getDoctorIds, shallowEqual);

  return useMemo(() => {
    const recordsWithChat = [...patientRecords, fakeRecordForAnnouncements];
    return {
      // Sets `unclaimedMigrationTokens` and `unclaimedMigrationTokensByDoctor`, which are always empty.
      ...InitialData,
      doctorsList,
      targetIDsTokens: recordsWithChat,
      targetIDs: {
        'Tabbed/Messages': recordsWithChat.map(({ token }) => channelIDCreator.messageChannel(token)),
        'Tabbed/Files': patientRecords.map(({ token }) => channelIDCreator.fileChannel(token)),
      },
    };
  }, [patientRecords, doctorsList]);
}

/** Includes the doctors of patient records that an older app version has saved in `System`. */
function getDoctorIds({ Account, DoctorPatientsList, System }: RootState): string[] {
  const storedRecords = Account.details.validTokenObjects
    .map(({ token }) => DoctorPatientsList.data[token])
    .filter((storedRecord) => storedRecord !== undefined);
  const legacyRecords = Object.values(System.tokenDataSave);
  const recordsWithDoctorAndPatient = [
    ...storedRecords.filter(
      ({ doctor, patient }) => doctor in DoctorPatientsList.doctors && patient in DoctorPatientsList.patients,
    ),
    ...legacyRecords.filter(({ doctor, patient }) => doctor in System.doctorsSave && patient in System.patientsSave),
  ];
  const doctorIds = recordsWithDoctorAndPatient.map(({ doctor: doctorId }) => doctorId);
  return [...new Set(doctorIds)].sort();
}

/**
 * Removes the patient records that an older app version has saved in `System`, if the account contains them.
 * `getDoctorIds` still needs the others.
 */
export function useLegacyRecordsCleanup(): void {
  const legacyRecords = useAppSelector((state) => state.System.tokenDataSave);
  const accountRecords = useAppSelector((state) => state.Account.details.validTokenObjectsByToken);
  useEffect(() => {
    for (const token of Object.keys(legacyRecords)) {
      if (token in accountRecords) store.dispatch(System.removeSpecificTokenData(token));
    }
  }, [legacyRecords, accountRecords]);
}
