import { Theme } from '@/components/theme/Theme';

import type { SocketStatus } from '../slices/connection';
import type { LatencyRecord } from './latency';

export type CallSides = { doctor?: LatencyRecord; server?: LatencyRecord };

const { warning, error, success } = Theme.Colors.brand;

/** What the line of a call says about the connection, and in which colour. */
export function getConnectionStatus(socket: SocketStatus, overall?: LatencyRecord, sides: CallSides = {}) {
  if (socket === 'reconnecting') return { text: 'RECONNECTING...', color: warning };
  if (socket !== 'connected') return { text: 'DISCONNECTED', color: error };
  if (!overall) return { text: 'CONNECTED', color: success };

  const { server, doctor } = sides;
  if (!overall.online) {
    if (server && !server.online) return { text: 'You are not connected to the server', color: error };
    return { text: doctor && !doctor.online ? 'Doctor is not online' : 'CONNECTED', color: error };
  }

  const level = overall.latencyStatus;
  if (level !== 'MODERATE' && level !== 'BAD') return { text: 'CONNECTED', color: success };
  const side = server?.latencyStatus === level ? 'server' : doctor?.latencyStatus === level && 'doctor';
  const quality = level === 'BAD' ? 'Bad' : 'Moderate';
  return {
    text: side ? `${quality} connection quality with the ${side}` : 'CONNECTED',
    color: level === 'BAD' ? error : warning,
  };
}
