import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import { omit } from '@/core/values';

/** A time on both clocks: the phone's and the server's. */
type ClockTime = {
  /** The time on the phone's clock, in milliseconds. */
  at: number;
  /** How far the server's clock was ahead of the phone's clock at this time, in milliseconds. */
  ahead?: number | null;
};

/**
 * A write without a response: the app doesn't know whether the back end has saved it. Phones keep these fields between
 * app starts, so their names can't change.
 */
export type UncertainWrite = {
  /** When the app tried to send the current payload, the latest attempt last. */
  tries: ClockTime[];
  /** A hash of the payload. */
  mark: number;
  /** The number of items of this kind that existed before the last attempt. */
  amount: number;
  /** Whether the last attempt is still in flight. Stays true if the app is closed before the response arrives. */
  isUnderWay?: boolean;
};

export type UncertainWritesState = {
  /** The keys are hashes of an account and a kind of write, such as "order medicine". */
  byKind: Record<string, UncertainWrite>;
};

const dayMs = 24 * 3_600_000;

export const getServerTimestamp = ({ at: phoneTimestamp, ahead: serverClockLead }: ClockTime) =>
  phoneTimestamp + (serverClockLead ?? 0);

/**
 * Whether the last attempt was less than a day ago. An older write is forgotten, because the patient probably wants to
 * send another one.
 */
export function isRecent({ tries: attempts }: UncertainWrite, currentTime: ClockTime): boolean {
  const lastAttempt = attempts.at(-1);
  if (!lastAttempt) return false;
  // If the phone's clock was changed after the attempt, one of these two ages is wrong. So the attempt counts as recent
  // if at least one age is below a day.
  const ageOnPhoneClock = currentTime.at - lastAttempt.at;
  const ageOnServerClock = getServerTimestamp(currentTime) - getServerTimestamp(lastAttempt);
  return ageOnPhoneClock < dayMs || ageOnServerClock < dayMs;
}

export const UncertainWrites = {
  save: (key: string, write: UncertainWrite) => ({ type: 'uncertainWrites/SAVE', key, write }) as const,
  remove: (key: string) => ({ type: 'uncertainWrites/REMOVE', key }) as const,
};

const initialState: UncertainWritesState = { byKind: {} };

export const uncertainWritesReducer = createReducer<UncertainWritesState, ActionsOf<typeof UncertainWrites>>(
  initialState,
  {
    // `byKind` contains the writes by key. Each key stands for one account and one kind of write.
    'uncertainWrites/SAVE': ({ byKind: savedWrites }, { key, write }) => {
      // `sendOnce` saves the write during its last attempt, so the time of this attempt is the current time.
      const currentTime = write.tries.at(-1);
      const recentWrites = Object.entries(savedWrites).filter(
        ([, otherWrite]) => currentTime && isRecent(otherWrite, currentTime),
      );
      return { byKind: { ...Object.fromEntries(recentWrites), [key]: write } };
    },
    'uncertainWrites/REMOVE': ({ byKind: savedWrites }, { key }) => ({ byKind: omit(savedWrites, key) }),
  },
);
