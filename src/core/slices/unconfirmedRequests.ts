import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { omit } from '@/core/values';

/** One moment, as shown by the phone's clock and by the server's clock. */
type TimeOnBothClocks = {
  /** The time on the phone's clock, in milliseconds. */
  at: number;
  /** How far the server's clock was ahead of the phone's clock at this time, in milliseconds. */
  ahead?: number | null;
};

/**
 * A request to save something, such as an order, that got no response: the app doesn't know whether the back end has
 * saved it. Phones keep these fields between app starts, so their names can't change.
 */
export type UnconfirmedRequest = {
  /** The times at which the app has sent the current payload. The latest attempt comes last. */
  tries: TimeOnBothClocks[];
  /** A hash of the payload. */
  mark: number;
  /**
   * The number of entries, such as basket items, before the last attempt. If the number has increased, the request was
   * saved.
   */
  amount: number;
  /** Whether the last attempt is still in flight. Stays true if the app is closed before the response arrives. */
  isUnderWay?: boolean;
};

export type UnconfirmedRequestsState = {
  /** The keys are hashes of an account and a kind of request, such as "order medicine". */
  byKind: Record<string, UnconfirmedRequest>;
};

const dayMs = 24 * 3_600_000;

const getPhoneTimestamp = ({ at: phoneTimestamp }: TimeOnBothClocks) => phoneTimestamp;

export const getServerTimestamp = ({ at: phoneTimestamp, ahead: serverClockOffset }: TimeOnBothClocks) =>
  phoneTimestamp + (serverClockOffset ?? 0);

/**
 * Whether the last attempt was less than a day ago. After a day, an equal request no longer counts as a repeated one,
 * because the patient probably wants to order again.
 */
export function isRecent({ tries: attempts }: UnconfirmedRequest, currentTime: TimeOnBothClocks): boolean {
  const lastAttempt = attempts.at(-1);
  if (!lastAttempt) return false;
  const ageOnPhoneClock = getPhoneTimestamp(currentTime) - getPhoneTimestamp(lastAttempt);
  const ageOnServerClock = getServerTimestamp(currentTime) - getServerTimestamp(lastAttempt);
  // Either clock can be wrong, so the attempt counts as recent if one of them says so.
  return ageOnPhoneClock < dayMs || ageOnServerClock < dayMs;
}

export const UnconfirmedRequests = {
  save: (key: string, request: UnconfirmedRequest) => ({ type: 'unconfirmedRequests/SAVE', key, request }) as const,
  remove: (key: string) => ({ type: 'unconfirmedRequests/REMOVE', key }) as const,
};

const initialState: UnconfirmedRequestsState = { byKind: {} };

export const unconfirmedRequestsReducer = createReducer<
  UnconfirmedRequestsState,
  ActionsOf<typeof UnconfirmedRequests>
>(initialState, {
  'unconfirmedRequests/SAVE': ({ byKind: savedRequests }, { key, request }) => {
    const { tries: attempts } = request;
    // The last attempt was just now, so its time is the current time.
    const currentTime = attempts.at(-1);
    const recentRequests = Object.entries(savedRequests).filter(
      ([, savedRequest]) => currentTime && isRecent(savedRequest, currentTime),
    );
    return { byKind: { ...Object.fromEntries(recentRequests), [key]: request } };
  },
  'unconfirmedRequests/REMOVE': ({ byKind: savedRequests }, { key }) => ({ byKind: omit(savedRequests, key) }),
});
