/** The quality of a connection, measured by how long ping responses take. */
const PING_CONSTANTS = {
  UNKNOWN: 'UNKNOWN',
  OFFLINE: 'OFFLINE',
  GOOD: 'GOOD',
  MODERATE: 'MODERATE',
  BAD: 'BAD',
} as const;

export type LatencyRecord = { online: boolean; latencyStatus: keyof typeof PING_CONSTANTS };

/** The latency that is assumed until the first ping response, in milliseconds. */
export const _initialLatency = 1000;
/** The time between two pings, in milliseconds. */
export const _updateInterval = 5000;
