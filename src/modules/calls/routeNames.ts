import type { CallRecord } from '@/core/navigation/callRecord';
import type { QueuedRouteSource } from '@/core/navigation/queueEntry';

export const ScreenNames = {
  IncomingCall: 'Flow__Calls/IncomingCall',
  Conference: 'Flow__Calls/Conference',
  ConferenceChat: 'Flow__Calls/ConferenceChat',
} as const;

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
      /** The call's screen has fetched the messages already. */
      messageFetchSuccess?: boolean;
    };
  }
}
