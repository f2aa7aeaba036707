import { toInstant } from '@/core/dates/instants';
import { createResendPrompt } from '@/core/navigation/createResendPrompt';
import { getServerTime } from '@/core/serverTime';
import {
  getServerTimestamp,
  isRecent,
  type UnconfirmedRequest,
  UnconfirmedRequests,
} from '@/core/slices/unconfirmedRequests';
import { store } from '@/core/store/store';

import { retryWithTimeout } from '../reading/retry';
import { wait } from '../waits';
import { isOutage, type RequestFailure } from './RequestFailure';

/** If the app can't check whether a request was saved, the patient can't repeat it until this time has passed. */
const longOutageMs = 600_000;
/** The longest time from sending a request until the back end has saved its data. */
const maxProcessingMs = 120_000;
/**
 * The longest timeout of a request. If the app is closed during a request, the request can still arrive within this
 * time.
 */
const maxRequestMs = 60_000;
const checkIntervalMs = 3000;
/** The back end may round an order's creation date down to a second. The order then seems older than its request. */
const maxDateRoundingMs = 1000;

/** Something that the back end has saved, such as an order or a basket item. */
type ExistingEntry<Result> = {
  /**
   * When the back end created the entry. `sendOnce` uses the date to check whether the request has created the entry.
   *
   * For entries without a date, `findExistingEntries` returns `undefined` if the request has created the entry, and ''
   * if not.
   */
  date?: string;
  /** `sendOnce` returns this value if the response of `send` was lost. */
  returnValue: Result;
};

type Options<Result> = {
  /**
   * What the request does, such as "order medicine". If `findExistingEntries` only returns one patient's entries, add
   * this patient's token. Otherwise, `sendOnce` would look for the request among the entries of another patient.
   */
  requestKind: string;
  /** Everything that the patient has chosen. An equal payload counts as the same request. */
  payload?: unknown;
  send: () => Promise<Result>;
  /**
   * Fetches all existing entries of the type that `send` creates, such as the patient's orders, with the newest first.
   * The parameter is the number of entries that existed before the request whose response was lost.
   */
  findExistingEntries: (previousCount: number) => Promise<ExistingEntry<Result>[]>;
  /**
   * The number of entries before this request. Needed for entries without a date, such as basket items: if their number
   * has increased, the request was saved.
   */
  previousCount?: number;
};

/**
 * Sends a request that must not be saved twice, such as an order. If the response gets lost, the app doesn't know
 * whether the back end has saved the data. So `sendOnce` remembers the request, even if the app restarts, and checks
 * the existing entries before it sends another request of this kind:
 *
 * - If the patient sends the same payload again and the entry exists, that entry is the result. Nothing is sent.
 * - If the payload has changed and the entry exists, the patient decides whether to send the new payload too.
 * - If the check fails, nothing is sent. After a long outage, the patient can decide to send the request anyway.
 */
export async function sendOnce<Result>({
  requestKind,
  payload,
  send,
  findExistingEntries,
  previousCount = 0,
}: Options<Result>): Promise<Result> {
  const askToResend = createResendPrompt();
  const key = createKey(requestKind);
  const payloadHash = createHash(payload);
  const forgetRequest = () => store.dispatch(UnconfirmedRequests.remove(key));

  const previousRequest = getUnconfirmedRequest(key);
  const isSamePayload = previousRequest?.mark === payloadHash;
  if (previousRequest) {
    const previousEntry = await findSavedEntry(previousRequest, findExistingEntries).catch((checkError) =>
      confirmResend({ checkError, previousRequest, askToResend }),
    );
    if (previousEntry) {
      const hasNewPayload = !isSamePayload;
      // Basket items have no date. Don't ask about them, because the patient sees the basket again before ordering.
      const hasDate = previousEntry.date !== undefined;
      const needsConfirmation = hasNewPayload && hasDate;
      const shouldSend = needsConfirmation ? await askToResend('arrived') : hasNewPayload;
      if (!shouldSend) {
        forgetRequest();
        return previousEntry.returnValue;
      }
    }
  }

  // Each earlier attempt with this payload may have reached the back end, so `findSavedEntry` needs all their times.
  const previousAttempts = isSamePayload ? previousRequest.tries : [];
  const request = { tries: [...previousAttempts, getTimeOnBothClocks()], mark: payloadHash, amount: previousCount };
  // Save the request before sending it, because the app may be closed before the response arrives.
  store.dispatch(UnconfirmedRequests.save(key, { ...request, isUnderWay: true }));
  try {
    const result = await send();
    forgetRequest();
    return result;
  } catch (error) {
    // The attempt has ended, so save the request without `isUnderWay`.
    store.dispatch(UnconfirmedRequests.save(key, request));
    const isRejected = !isOutage(error);
    // A rejected request isn't saved, but an earlier attempt with the same payload can be.
    const canBeSaved = !isRejected || isSamePayload;
    const savedEntry = canBeSaved
      ? await findSavedEntry(request, findExistingEntries).catch(() => undefined)
      : undefined;
    if (isRejected || savedEntry) forgetRequest();
    if (savedEntry) return savedEntry.returnValue;
    throw error;
  }
}

type FailedCheck = {
  checkError: unknown;
  previousRequest: UnconfirmedRequest;
  askToResend: ReturnType<typeof createResendPrompt>;
};

/**
 * Called if the app couldn't check whether the previous request was saved. After a long outage, the patient can decide
 * to send the request anyway. In all other cases, this function throws `checkError`.
 */
async function confirmResend({ checkError, previousRequest, askToResend }: FailedCheck): Promise<undefined> {
  const canAskPatient = !isOffline(checkError as Partial<RequestFailure>) && isLongOutage(previousRequest);
  if (!canAskPatient) throw checkError;
  const shouldResend = await askToResend('unknown').catch(() => false);
  if (!shouldResend) throw checkError;
}

/**
 * Whether the response to the last request of this kind was lost, so the app doesn't know whether the data was saved.
 */
export const isOutcomeUnknown = (kind: string) => !!getUnconfirmedRequest(createKey(kind));

/**
 * Forgets the last request of this kind if it wasn't saved: there are no more entries than before the request.
 *
 * Call this before something else adds entries without a date, such as basket items. `sendOnce` can only count these
 * entries, so it couldn't tell which request has added them.
 */
export function forgetIfNotAdded(kind: string, currentCount: number): void {
  const key = createKey(kind);
  const request = getUnconfirmedRequest(key);
  if (request && currentCount <= request.amount) store.dispatch(UnconfirmedRequests.remove(key));
}

const createKey = (kind: string) => `${createHash([store.getState().Account.accountId, kind])}`;

const getTimeOnBothClocks = () => ({ at: Date.now(), ahead: store.getState().Time.delta });

function getUnconfirmedRequest(key: string): UnconfirmedRequest | undefined {
  const { Doubts: unconfirmedRequests } = store.getState();
  const request = unconfirmedRequests.byKind[key];
  return request && isRecent(request, getTimeOnBothClocks()) ? request : undefined;
}

/**
 * Returns what the request has created at the back end, such as an order. If there is nothing yet, searches again while
 * the request may still be in flight.
 */
async function findSavedEntry<Result>(
  request: UnconfirmedRequest,
  findExistingEntries: Options<Result>['findExistingEntries'],
): Promise<ExistingEntry<Result> | undefined> {
  const entries = await retryWithTimeout(() => findExistingEntries(request.amount));
  // `getServerTime` updates the difference between the clocks, which `canBeCreatedByRequest` needs to compare dates.
  if (entries.some(({ date }) => date)) await getServerTime().catch(() => {});
  const savedEntry = entries.find(({ date }) => date === undefined || canBeCreatedByRequest(date, request));
  if (savedEntry || !canStillArrive(request)) return savedEntry;
  await wait(checkIntervalMs);
  return findSavedEntry(request, findExistingEntries);
}

function isLongOutage({ tries: attempts }: UnconfirmedRequest): boolean {
  const firstAttempt = attempts[0] ?? { at: 0 };
  return getServerTimestamp(getTimeOnBothClocks()) - getServerTimestamp(firstAttempt) > longOutageMs;
}

function canStillArrive({ tries: attempts, isUnderWay: isInFlight = false }: UnconfirmedRequest): boolean {
  const lastAttemptTime = attempts.at(-1)?.at ?? 0;
  // The time difference is negative if the phone's clock was set back after the attempt.
  return isInFlight && Math.abs(Date.now() - lastAttemptTime) < maxRequestMs;
}

/** Whether one of the request's attempts can have created the order (or something else) with this creation date. */
function canBeCreatedByRequest(creationDate: string, { tries: attempts }: UnconfirmedRequest): boolean {
  const creationTime = toInstant(creationDate).valueOf();
  /** How far the server's clock is ahead of the phone's clock. */
  const currentClockOffset = store.getState().Time.delta ?? 0;
  return attempts.some(({ at: sendTimeOnPhone, ahead: clockOffsetAtAttempt }) => {
    // If the phone's clock was changed just before or after the attempt, only one of these offsets is right. So accept
    // both send times.
    const possibleSendTimes = [
      sendTimeOnPhone + currentClockOffset,
      sendTimeOnPhone + (clockOffsetAtAttempt ?? currentClockOffset),
    ];
    const earliestSendTime = Math.min(...possibleSendTimes);
    const latestSendTime = Math.max(...possibleSendTimes);
    return creationTime > earliestSendTime - maxDateRoundingMs && creationTime < latestSendTime + maxProcessingMs;
  });
}

/** Some services reject without an error, which counts as a network error. */
function isOffline(failure?: Partial<RequestFailure>): boolean {
  const isNetworkError = !failure || failure.message === 'Network Error';
  return isNetworkError && !store.getState().Connection.hasInternet;
}

/** The largest prime number with 32 bits. */
const hashModulus = 4_294_967_291;

/** Unconfirmed requests stay on the phone after a sign-out. So they contain hashes instead of the patient's data. */
function createHash(value: unknown): number {
  const characters = [...(JSON.stringify(value) ?? '')];
  return characters.reduce((hash, character) => (hash * 31 + character.charCodeAt(0)) % hashModulus, 0);
}
