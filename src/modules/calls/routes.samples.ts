import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  'Flow__Calls/IncomingCall': () => ({ testMode: true }),
  'Flow__Calls/Conference': ({ records }) => ({ token: records.own.token, channelid: 'gone' }),
  'Flow__Calls/ConferenceChat': () => ({ testMode: true }),
};
