import { getConnectionStatus } from './getConnectionStatus';
import type { LatencyRecord } from './latency';

const good: LatencyRecord = { online: true, latencyStatus: 'GOOD' };
const moderate: LatencyRecord = { online: true, latencyStatus: 'MODERATE' };
const bad: LatencyRecord = { online: true, latencyStatus: 'BAD' };
const away: LatencyRecord = { online: false, latencyStatus: 'OFFLINE' };

it.each([
  ['reconnecting', undefined, {}, 'RECONNECTING...'],
  ['disconnected', good, { server: good }, 'DISCONNECTED'],
  ['connected', undefined, {}, 'CONNECTED'],
  ['connected', good, { server: bad }, 'CONNECTED'],
  ['connected', moderate, { server: good, doctor: moderate }, 'Moderate connection quality with the doctor'],
  ['connected', bad, { server: bad, doctor: bad }, 'Bad connection quality with the server'],
  ['connected', bad, {}, 'CONNECTED'],
  ['connected', away, { server: away, doctor: away }, 'You are not connected to the server'],
  ['connected', away, { doctor: away }, 'Doctor is not online'],
] as const)('a call whose socket is %s, judged %j with %j, reads "%s"', (socket, overall, sides, text) => {
  expect(getConnectionStatus(socket, overall, sides).text).toBe(text);
});
