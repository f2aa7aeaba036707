import { createContext } from 'react';

/** What the call's screen hands to its header and footer. */
export const ConferenceRoomActions = createContext<{
  endCall(): void;
  goToChatScreen(): void;
  token?: string;
  channelid?: string;
  callStart?: string;
}>({ endCall() {}, goToChatScreen() {} });
