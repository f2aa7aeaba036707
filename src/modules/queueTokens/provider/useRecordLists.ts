import { useEffect, useMemo } from 'react';
import { shallowEqual } from 'react-redux';

import { System } from '@/core/slices/system';
import type { RootState } from '@/core/store/rootReducer';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { channelIDCreator, DefaultRawChannels } from '@/modules/messaging/channels';

import type { TokenDataValue } from './TokenData';

/** Looks like a valid record, so that the inbox lists the announcements like any thread. Nobody sends it. */
const announcements = { verified: true, accesstoken: 'systemchat', token: DefaultRawChannels.serverChat };

export const InitialData: TokenDataValue['data'] = {
  unclaimedMigrationTokens: [],
  unclaimedMigrationTokensByDoctor: {},
  doctorsList: [],
  targetIDs: {},
  targetIDsTokens: [],
};

/** What follows from the account's records. */
export function useRecordLists(): TokenDataValue['data'] {
  const records = useAppSelector((state) => state.Account.details.validTokenObjects);
  const doctorsList = useAppSelector(doctorIdsOf, shallowEqual);
  useForgettingOldCopies();

  return useMemo(() => {
    const targetIDsTokens = [...records, announcements];
    return {
      ...InitialData,
      doctorsList,
      targetIDsTokens,
      targetIDs: {
        'Tabbed/Messages': targetIDsTokens.map(({ token }) => channelIDCreator.messageChannel(token)),
        'Tabbed/Files': records.map(({ token }) => channelIDCreator.fileChannel(token)),
      },
    };
  }, [records, doctorsList]);
}

function doctorIdsOf({ Account, DoctorPatientsList, System }: RootState): string[] {
  const { data, doctors, patients } = DoctorPatientsList;
  const { tokenDataSave, doctorsSave, patientsSave } = System;
  const held = Account.details.validTokenObjects
    .map(({ token }) => data[token])
    .filter((entry) => entry !== undefined)
    .filter(({ doctor, patient }) => doctor in doctors && patient in patients);
  const saved = Object.values(tokenDataSave).filter(
    ({ doctor, patient }) => doctor in doctorsSave && patient in patientsSave,
  );
  return [...new Set([...held, ...saved].map(({ doctor }) => doctor))].sort();
}

/** An older version of the app left copies of patient records; one that the account holds now needs none. */
function useForgettingOldCopies() {
  const copies = useAppSelector((state) => state.System.tokenDataSave);
  const held = useAppSelector((state) => state.Account.details.validTokenObjectsByToken);
  useEffect(() => {
    for (const token of Object.keys(copies)) {
      if (token in held) store.dispatch(System.removeSpecificTokenData(token));
    }
  }, [copies, held]);
}
