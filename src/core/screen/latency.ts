/** How good a connection is, judged by how long its answers take. */
const PING_CONSTANTS = {
  UNKNOWN: 'UNKNOWN',
  OFFLINE: 'OFFLINE',
  GOOD: 'GOOD',
  MODERATE: 'MODERATE',
  BAD: 'BAD',
} as const;

export type LatencyRecord = { online: boolean; latencyStatus: keyof typeof PING_CONSTANTS };

/** What a side counts as taking until its first answer, in milliseconds. */
export const _initialLatency = 1000;
/** Milliseconds between two pings. */
export const _updateInterval = 5000;
