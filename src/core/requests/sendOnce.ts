import { toInstant } from '@/core/dates/instants';
import { createResendPrompt } from '@/core/navigation/createResendPrompt';
import { getServerTime } from '@/core/serverTime';
import { getServerTimestamp, isRecent, type UncertainWrite, UncertainWrites } from '@/core/slices/uncertainWrites';
import { store } from '@/core/store/store';

import { retryWithTimeout } from '../reading/retry';
import { wait } from '../waits';
import { isOutage, type RequestFailure } from './RequestFailure';

/**
 * After an outage of this length, the patient can send a write again although the app couldn't check whether the
 * previous attempt was saved. Most outages are shorter.
 */
const longOutageMs = 600_000;
/** The longest time from sending a request until the back end has saved the write. */
const maxProcessingMs = 120_000;
/** The longest timeout of a write. A write that was in flight when the app closed can still arrive within this time. */
const maxRequestMs = 60_000;
const checkIntervalMs = 3000;
/** The back end may round the date of an entry down to whole seconds. */
const maxDateRoundingMs = 1000;

type ExistingEntry<Result> = {
  /**
   * When the back end created the entry. `sendOnce` compares this date with the time of the write, to find out whether
   * the write has created the entry.
   *
   * If the entry has no date, `findExistingEntries` decides: with `undefined`, the entry counts as created by the
   * write, and with '' it doesn't.
   */
  date?: string;
  /** What `send` would have returned for this entry. */
  returnValue: Result;
};

type Write<Result> = {
  /**
   * A text that identifies this kind of write, such as "order medicine". If `findExistingEntries` only finds the
   * entries of one patient, the text has to identify that patient too.
   */
  writeKey: string;
  /** Everything that the patient has chosen. Must be equal when the patient sends the same thing again. */
  identifiedBy?: unknown;
  send: () => Promise<Result>;
  /**
   * Fetches the existing entries of this kind, the newest first. The parameter is the `countBefore` that was saved with
   * the last attempt.
   */
  findExistingEntries: (countBefore: number) => Promise<ExistingEntry<Result>[]>;
  /**
   * The number of entries before this write. If the entries have no dates, `findExistingEntries` needs this number to
   * find out whether an entry was added.
   */
  countBefore?: number;
};

/**
 * Sends a write that must not happen twice, such as an order. If the response gets lost, the app doesn't know whether
 * the back end has saved the write. So `sendOnce` remembers it, even if the app restarts, and checks the existing
 * entries before it sends another write of this kind:
 *
 * - If the patient sends the same payload again and the entry exists, that entry is the result. Nothing is sent.
 * - If the payload has changed and the entry exists, the patient decides whether to send the new payload too.
 * - If the check fails, nothing is sent. After a long outage, the patient can decide to send the write anyway.
 */
export async function sendOnce<Result>({
  writeKey,
  identifiedBy,
  send,
  findExistingEntries,
  countBefore = 0,
}: Write<Result>): Promise<Result> {
  const askToResend = createResendPrompt();
  const key = createKey(writeKey);
  const payloadHash = createHash(identifiedBy);
  const forgetWrite = () => store.dispatch(UncertainWrites.remove(key));

  const previousWrite = getUncertainWrite(key);
  const isSamePayload = previousWrite?.mark === payloadHash;
  if (previousWrite) {
    const previousEntry = await findSavedEntry(previousWrite, findExistingEntries).catch((checkError) =>
      resendWithoutCheck({ checkError, previousWrite, askToResend }),
    );
    if (previousEntry) {
      const hasNewPayload = !isSamePayload;
      // Entries without a date are usually basket items. The patient sees them before ordering, so don't ask about
      // them.
      const needsConfirmation = hasNewPayload && previousEntry.date !== undefined;
      const shouldSend = needsConfirmation ? await askToResend('arrived') : hasNewPayload;
      if (!shouldSend) {
        forgetWrite();
        return previousEntry.returnValue;
      }
    }
  }

  // An earlier attempt with the same payload may still arrive, so remember its time too.
  const previousAttempts = isSamePayload ? previousWrite.tries : [];
  const write = { tries: [...previousAttempts, getTimeOnBothClocks()], mark: payloadHash, amount: countBefore };
  // Save this before sending, because the app may be closed before the response arrives.
  store.dispatch(UncertainWrites.save(key, { ...write, isUnderWay: true }));
  try {
    const result = await send();
    forgetWrite();
    return result;
  } catch (error) {
    // The request has ended, so save the write without `isUnderWay`.
    store.dispatch(UncertainWrites.save(key, write));
    const isRejected = !isOutage(error);
    // The back end may reject this attempt because an earlier attempt with the same payload has already arrived.
    const shouldCheck = !isRejected || isSamePayload;
    const savedEntry = shouldCheck
      ? await findSavedEntry(write, findExistingEntries).catch(() => undefined)
      : undefined;
    if (isRejected || savedEntry) forgetWrite();
    if (savedEntry) return savedEntry.returnValue;
    throw error;
  }
}

type FailedCheck = {
  checkError: unknown;
  previousWrite: UncertainWrite;
  askToResend: ReturnType<typeof createResendPrompt>;
};

/**
 * Asks the patient whether to send a write again, although the app couldn't check whether the back end has saved the
 * previous attempt. Only asks after a long outage. Throws the error of the check if the patient isn't asked or doesn't
 * agree.
 */
async function resendWithoutCheck({ checkError, previousWrite, askToResend }: FailedCheck): Promise<undefined> {
  const canAskPatient = !isOffline(checkError as Partial<RequestFailure>) && isLongOutage(previousWrite);
  if (!canAskPatient) throw checkError;
  const shouldResend = await askToResend('unknown').catch(() => false);
  if (!shouldResend) throw checkError;
}

/** Whether the response to the last write of this kind was lost, so that the back end may or may not have saved it. */
export const isOutcomeUnknown = (kind: string) => !!getUncertainWrite(createKey(kind));

/**
 * Forgets a write whose response was lost, if the number of entries hasn't grown since then. The write has then failed.
 *
 * Call this before another write adds entries that have no date, such as basket items. The number then grows, so
 * `sendOnce` could no longer tell that the first write has failed.
 */
export function forgetIfNotAdded(kind: string, currentCount: number): void {
  const key = createKey(kind);
  const write = getUncertainWrite(key);
  if (write && currentCount <= write.amount) store.dispatch(UncertainWrites.remove(key));
}

const createKey = (kind: string) => `${createHash([store.getState().Account.accountId, kind])}`;

const getTimeOnBothClocks = () => ({ at: Date.now(), ahead: store.getState().Time.delta });

function getUncertainWrite(key: string): UncertainWrite | undefined {
  const { Doubts: uncertainWrites } = store.getState();
  const write = uncertainWrites.byKind[key];
  return write && isRecent(write, getTimeOnBothClocks()) ? write : undefined;
}

/** Finds the entry that one of the write's attempts has created. Checks again while an attempt may still arrive. */
async function findSavedEntry<Result>(
  write: UncertainWrite,
  findExistingEntries: Write<Result>['findExistingEntries'],
): Promise<ExistingEntry<Result> | undefined> {
  const entries = await retryWithTimeout(() => findExistingEntries(write.amount));
  // The entries have dates of the server's clock, so make sure that the difference to the phone's clock is known.
  if (entries.some(({ date }) => date)) await getServerTime().catch(() => {});
  const savedEntry = entries.find(({ date }) => date === undefined || wasCreatedBy(write, date));
  if (savedEntry || !canStillArrive(write)) return savedEntry;
  await wait(checkIntervalMs);
  return findSavedEntry(write, findExistingEntries);
}

function isLongOutage({ tries: attempts }: UncertainWrite): boolean {
  const firstAttempt = attempts[0] ?? { at: 0 };
  return getServerTimestamp(getTimeOnBothClocks()) - getServerTimestamp(firstAttempt) > longOutageMs;
}

function canStillArrive({ tries: attempts, isUnderWay: isInFlight = false }: UncertainWrite): boolean {
  const lastAttemptTime = attempts.at(-1)?.at ?? 0;
  // The time difference is negative if the phone's clock was set back after the attempt.
  return isInFlight && Math.abs(Date.now() - lastAttemptTime) < maxRequestMs;
}

/** Whether one of the write's attempts may have created an entry with this date. */
function wasCreatedBy({ tries: attempts }: UncertainWrite, creationDate: string): boolean {
  const creationTime = toInstant(creationDate).valueOf();
  const currentClockDifference = store.getState().Time.delta ?? 0;
  return attempts.some(({ at: sendTimeOnPhone, ahead: originalClockDifference }) => {
    // If the phone's clock was changed after the attempt, the two clock differences are not equal, and either can be
    // right. So accept all dates between the two possible send times on the server's clock.
    const clockDifferences = [currentClockDifference, originalClockDifference ?? currentClockDifference];
    const possibleSendTimes = clockDifferences.map((clockDifference) => sendTimeOnPhone + clockDifference);
    const earliestTime = Math.min(...possibleSendTimes) - maxDateRoundingMs;
    const latestTime = Math.max(...possibleSendTimes) + maxProcessingMs;
    return creationTime > earliestTime && creationTime < latestTime;
  });
}

/**
 * Whether the phone has no connection. A missing failure counts as a network error, because some services reject
 * without a reason.
 */
function isOffline(failure?: Partial<RequestFailure>): boolean {
  const isNetworkError = !failure || failure.message === 'Network Error';
  return isNetworkError && !store.getState().Connection.hasInternet;
}

/** The largest prime number with 32 bits. */
const hashModulus = 4_294_967_291;

/** Payloads are saved only as hashes, because the saved data stays on the phone when the patient signs out. */
function createHash(value: unknown): number {
  const characters = [...(JSON.stringify(value) ?? '')];
  return characters.reduce((hash, character) => (hash * 31 + character.charCodeAt(0)) % hashModulus, 0);
}
