import { createContext, type ReactNode, useMemo } from 'react';

import { createContextSelector, createContext as createStoreContext } from '@/core/contextStore';
import type { TokenObject } from '@/core/tokenObject';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import type { CloudFileType } from '@/modules/files/kinds';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import type { ChatProfile, ChatProfiles } from './types';

export const ChatProfilesContext = createStoreContext<ChatProfiles>();
export const useChatProfilesSelector = createContextSelector(ChatProfilesContext);

/** The patient's own profile in this chat. */
export const UserContext = createContext<ChatProfile | undefined>(undefined);

/** The type of all files in this chat. Empty if the chat contains files of different types. */
export const CloudFileTypeContext = createContext<CloudFileType | ''>('');

export type TokenDetails = { token?: string; tokenObject?: TokenObject; doctorName?: string; patientName?: string };

/** The patient record that the chat belongs to. A patient record contains a patient's data at one doctor. */
export const TokenContext = createContext<TokenDetails>({});

type Props = {
  token?: string;
  /** Used if the account has no patient record with this token, or until the account's records are loaded. */
  fallbackTokenObject?: TokenObject;
  children: ReactNode;
};

/** Provides the patient record that the chat belongs to. `token` is the record's id, not a credential. */
export function TokenContextProvider({ token, fallbackTokenObject, children }: Props) {
  const recordToken = token || fallbackTokenObject?.token || '';
  const storedTokenObject = usePatientRecord(recordToken);
  const tokenObject = storedTokenObject ?? fallbackTokenObject;
  const { doctor, patient } = useDoctorAndPatient(recordToken);
  const doctorName = doctor?.displayname;
  const patientName = patient?.displayname;
  const tokenDetails = useMemo(
    () => ({ token: recordToken, tokenObject, doctorName, patientName }),
    [recordToken, tokenObject, doctorName, patientName],
  );
  return <TokenContext value={tokenDetails}>{children}</TokenContext>;
}
