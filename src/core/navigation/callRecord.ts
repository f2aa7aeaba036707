export const CALL_CONSTANTS = {
  RINGING: 'ringing',
  CONNECTING: 'connecting',
  CONNECTED: 'connected',
  ACCEPTED: 'accepted',
  /** The patient has declined the call, has answered it on another phone, or hasn't answered in time. */
  REJECTED: 'rejected',
  ENDED: 'ended',
} as const;

export type CallStatus = (typeof CALL_CONSTANTS)[keyof typeof CALL_CONSTANTS];

/** A call from a doctor: the fields that the back end sends, and the status of the call on this phone. */
export type CallRecord = {
  /** Identifies the patient's record at the doctor who calls. */
  token?: string;
  channelid?: string;
  call_start?: string;
  call_confirm?: string;
  start_date?: string;
  end_date?: string;
  _STATUS?: CallStatus;
  /** When the call started to ring on this phone, by the phone's own clock. */
  rangAt?: number;
};

/**
 * A call with one of these statuses can start to ring. A new call has no status. After an ended call, the doctor can
 * call again.
 */
export const StaleStatus: (CallStatus | undefined)[] = [undefined, CALL_CONSTANTS.ENDED];

/** @vocabulary */
export const RefreshOnStatus: (CallStatus | undefined)[] = [
  undefined,
  CALL_CONSTANTS.RINGING,
  CALL_CONSTANTS.CONNECTED,
  CALL_CONSTANTS.REJECTED,
  CALL_CONSTANTS.ENDED,
];

const pendingOrActiveStatuses: (CallStatus | undefined)[] = [
  CALL_CONSTANTS.RINGING,
  CALL_CONSTANTS.CONNECTING,
  CALL_CONSTANTS.ACCEPTED,
  CALL_CONSTANTS.CONNECTED,
];

export const hasPendingOrActiveCall = (calls: CallRecord[] = []) =>
  calls.some(({ _STATUS }) => pendingOrActiveStatuses.includes(_STATUS));
