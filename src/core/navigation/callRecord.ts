export const CALL_CONSTANTS = {
  RINGING: 'ringing',
  CONNECTING: 'connecting',
  CONNECTED: 'connected',
  ACCEPTED: 'accepted',
  REJECTED: 'rejected',
  ENDED: 'ended',
} as const;

export type CallStatus = (typeof CALL_CONSTANTS)[keyof typeof CALL_CONSTANTS];

/** A call that rings or runs: what the server says of it, and how far it came on this phone. */
export type CallRecord = {
  token?: string;
  channelid?: string;
  call_start?: string;
  call_confirm?: string;
  start_date?: string;
  end_date?: string;
  _STATUS?: CallStatus;
  /** When it began to ring on this phone, by the phone's own clock. */
  rangAt?: number;
};

/** A call in one of these may ring again. */
export const StaleStatus: (CallStatus | undefined)[] = [undefined, CALL_CONSTANTS.ENDED];

/** @vocabulary */
export const RefreshOnStatus: (CallStatus | undefined)[] = [
  undefined,
  CALL_CONSTANTS.RINGING,
  CALL_CONSTANTS.CONNECTED,
  CALL_CONSTANTS.REJECTED,
  CALL_CONSTANTS.ENDED,
];

const underWay: (CallStatus | undefined)[] = [
  CALL_CONSTANTS.RINGING,
  CALL_CONSTANTS.CONNECTING,
  CALL_CONSTANTS.ACCEPTED,
  CALL_CONSTANTS.CONNECTED,
];

export const hasPendingOrActiveCall = (calls: CallRecord[] = []) =>
  calls.some(({ _STATUS }) => underWay.includes(_STATUS));
