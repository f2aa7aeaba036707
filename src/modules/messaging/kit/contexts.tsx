import { createContext, type ReactNode, useMemo } from 'react';

import { createContextSelector, createContext as createStoreContext } from '@/core/contextStore';
import type { TokenObject } from '@/core/tokenObject';
import { useValidRecord } from '@/modules/accounts/validRecord';
import type { CloudFileType } from '@/modules/files/kinds';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';

import type { ChatProfile, ChatProfiles } from './types';

export const ChatProfilesContext = createStoreContext<ChatProfiles>();
export const useChatProfilesSelector = createContextSelector(ChatProfilesContext);

/** The patient's own profile in this chat. */
export const UserContext = createContext<ChatProfile | undefined>(undefined);

/** Where the files of this chat are kept, if all in one place. */
export const CloudFileTypeContext = createContext<CloudFileType | ''>('');

export type TokenDetails = { token?: string; tokenObject?: TokenObject; doctorName?: string; patientName?: string };

/** The patient record that this chat belongs to. */
export const TokenContext = createContext<TokenDetails>({});

type Props = { token?: string; fallbackTokenObject?: TokenObject; children: ReactNode };

export function TokenContextProvider({ token: given, fallbackTokenObject, children }: Props) {
  const token = given || fallbackTokenObject?.token || '';
  const held = useValidRecord(token);
  const { doctor, patient } = useDoctorAndPatient(token);
  const tokenObject = held ?? fallbackTokenObject;
  const [doctorName, patientName] = [doctor?.displayname, patient?.displayname];
  const value = useMemo(
    () => ({ token, tokenObject, doctorName, patientName }),
    [token, tokenObject, doctorName, patientName],
  );
  return <TokenContext value={value}>{children}</TokenContext>;
}
