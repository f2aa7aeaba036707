import { createContext } from 'react';

/** The functions and data that the screen of a call provides to its header and footer. */
export const ConferenceRoomActions = createContext<{
  endCall(): void;
  goToChatScreen(): void;
  token?: string;
  channelid?: string;
  callStart?: string;
}>({ endCall() {}, goToChatScreen() {} });
