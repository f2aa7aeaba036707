/*
 * Turns the socket status and the measured latencies into one message, going from the most basic
 * problem to the most specific. The socket comes first, then whether the overall connection is
 * online, then its quality. `server` and `doctor` only help to name the side that causes a problem
 * which `overallQuality` already reports.
 */
import { Theme } from '@/components/theme/Theme';

import type { SocketStatus } from '../slices/connection';
import type { LatencyRecord } from './latency';

/** The phone's connections to the server and, through the server, to the doctor. */
export type CallSides = { doctor?: LatencyRecord; server?: LatencyRecord };

const { warning, error, success } = Theme.Colors.brand;

/** Returns the text and colour of the bar that shows the connection quality during a video call. */
export function getConnectionStatus(
  socketStatus: SocketStatus,
  overallQuality?: LatencyRecord,
  { server, doctor }: CallSides = {},
) {
  if (socketStatus === 'reconnecting') return { text: 'RECONNECTING...', color: warning };
  if (socketStatus !== 'connected') return { text: 'DISCONNECTED', color: error };
  // No latency has been passed yet, so the connected socket alone counts as success.
  if (!overallQuality) return { text: 'CONNECTED', color: success };

  if (!overallQuality.online) {
    if (server && !server.online) return { text: 'You are not connected to the server', color: error };
    if (doctor && !doctor.online) return { text: 'Doctor is not online', color: error };
    return { text: 'CONNECTED', color: error };
  }

  const { latencyStatus } = overallQuality;
  if (latencyStatus !== 'MODERATE' && latencyStatus !== 'BAD') return { text: 'CONNECTED', color: success };

  const color = latencyStatus === 'BAD' ? error : warning;
  const quality = latencyStatus === 'BAD' ? 'Bad' : 'Moderate';
  // The side must have exactly the overall status. With an overall "MODERATE", a "GOOD" server and
  // a "MODERATE" doctor, this line doesn't match and the next one names the doctor.
  if (server?.latencyStatus === latencyStatus) return { text: `${quality} connection quality with the server`, color };
  if (doctor?.latencyStatus === latencyStatus) return { text: `${quality} connection quality with the doctor`, color };
  return { text: 'CONNECTED', color };
}
