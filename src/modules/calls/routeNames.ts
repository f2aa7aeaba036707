import type { CallRecord } from '@/core/navigation/callRecord';
import type { QueuedRouteSource } from '@/core/navigation/queuedRoute';

export const ScreenNames = {
  IncomingCall: 'Flow__Calls/IncomingCall',
  Conference: 'Flow__Calls/Conference',
  ConferenceChat: 'Flow__Calls/ConferenceChat',
} as const;

/** `token` and `selectedToken` identify a patient record, which is a patient's data at one doctor. */
declare global {
  interface RouteParams {
    [ScreenNames.IncomingCall]:
      | { selectedToken?: string; testMode?: boolean; _SOURCE?: QueuedRouteSource | '' }
      | undefined;
    [ScreenNames.Conference]: CallRecord & { testMode?: boolean; directionSource?: string; fromSession?: boolean };
    [ScreenNames.ConferenceChat]: {
      token?: string;
      channel?: string;
      isReadOnly?: boolean;
      testMode?: boolean;
      /** Whether the screen of the call has already fetched the chat's messages. */
      messageFetchSuccess?: boolean;
    };
  }
}
