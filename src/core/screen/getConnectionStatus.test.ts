/*
 * Checks the text for combinations of socket status, overall quality and single connections. The
 * colour isn't checked.
 */
import { getConnectionStatus } from './getConnectionStatus';
import type { LatencyRecord } from './latency';

const good: LatencyRecord = { online: true, latencyStatus: 'GOOD' };
const moderate: LatencyRecord = { online: true, latencyStatus: 'MODERATE' };
const bad: LatencyRecord = { online: true, latencyStatus: 'BAD' };
const offline: LatencyRecord = { online: false, latencyStatus: 'OFFLINE' };

// The rows also fix the order of the rules. The socket status beats good latencies, and a bad
// server doesn't matter while the overall quality is good. If the server and the doctor are
// equally bad, the text names the server.
it.each([
  ['reconnecting', undefined, {}, 'RECONNECTING...'],
  ['disconnected', good, { server: good }, 'DISCONNECTED'],
  ['connected', undefined, {}, 'CONNECTED'],
  ['connected', good, { server: bad }, 'CONNECTED'],
  ['connected', moderate, { server: good, doctor: moderate }, 'Moderate connection quality with the doctor'],
  ['connected', bad, { server: bad, doctor: bad }, 'Bad connection quality with the server'],
  ['connected', bad, {}, 'CONNECTED'],
  ['connected', offline, { server: offline, doctor: offline }, 'You are not connected to the server'],
  ['connected', offline, { doctor: offline }, 'Doctor is not online'],
] as const)(
  'for a socket that is %s, an overall quality of %j and the connections %j, shows "%s"',
  (socketStatus, overallQuality, connections, text) => {
    expect(getConnectionStatus(socketStatus, overallQuality, connections).text).toBe(text);
  },
);
