import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { omit } from '@/core/values';

/** When a request was sent. */
type Attempt = {
  /** The time on the phone's clock, in milliseconds. */
  at: number;
  /** How far the server's clock was ahead of the phone's clock at that time, in milliseconds. */
  ahead?: number | null;
};

/**
 * A write without a response: the app doesn't know whether the back end has saved it. Phones keep these fields between
 * app starts, so their names can't change.
 */
export type UncertainWrite = {
  /** All attempts to send the current payload. */
  tries: Attempt[];
  /** A hash of the payload. */
  mark: number;
  /** The number of items of this kind that existed before the last attempt. */
  amount: number;
  /** Whether the last attempt is still in flight. Stays true if the app is closed before the response arrives. */
  isUnderWay?: boolean;
};

export type UncertainWritesState = {
  /** The keys are hashes of an account and a kind of write. The entries stay when the patient signs out. */
  byKind: Record<string, UncertainWrite>;
};

const dayMs = 24 * 3_600_000;

/** The time of an attempt on the server's clock, in milliseconds. */
export const getServerTimestamp = ({ at, ahead }: Attempt) => at + (ahead ?? 0);

/**
 * Whether the last attempt was less than a day ago. An older write is forgotten, because the patient probably wants to
 * send another one.
 */
export function isRecent({ tries }: UncertainWrite, now: Attempt): boolean {
  const lastAttempt = tries.at(-1);
  if (!lastAttempt) return false;
  // One of the two ages is wrong if the phone's clock was changed after the attempt. So the smaller age counts.
  const phoneAge = now.at - lastAttempt.at;
  const serverAge = getServerTimestamp(now) - getServerTimestamp(lastAttempt);
  return phoneAge < dayMs || serverAge < dayMs;
}

export const UncertainWrites = {
  save: (key: string, write: UncertainWrite) => ({ type: 'uncertainWrites/SAVE', key, write }) as const,
  remove: (key: string) => ({ type: 'uncertainWrites/REMOVE', key }) as const,
};

const initialState: UncertainWritesState = { byKind: {} };

export const uncertainWritesReducer = createReducer<UncertainWritesState, ActionsOf<typeof UncertainWrites>>(
  initialState,
  {
    'uncertainWrites/SAVE': ({ byKind }, { key, write }) => {
      const now = write.tries.at(-1);
      const recentWrites = Object.entries(byKind).filter(([, otherWrite]) => now && isRecent(otherWrite, now));
      return { byKind: { ...Object.fromEntries(recentWrites), [key]: write } };
    },
    'uncertainWrites/REMOVE': ({ byKind }, { key }) => ({ byKind: omit(byKind, key) }),
  },
);
