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

/** If the app can't find out for this long whether a request was saved, the patient can send it again. */
const longOutageMs = 600_000;
/** The longest time from sending a request until the back end has saved its data. */
const maxProcessingMs = 120_000;
/**
 * The longest timeout of a request. If the app is closed during a request, the request can still arrive within this
 * time.
 */
const maxRequestMs = 60_000;
const checkIntervalMs = 3000;
/** The back end may round creation dates down to whole seconds. */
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
   * For example "order medicine". If `findExistingEntries` only returns the entries of one patient, add the patient's
   * token.
   */
  requestKind: string;
  /** Everything that the patient has chosen. An equal payload counts as the same request. */
  payload?: unknown;
  send: () => Promise<Result>;
  /**
   * Fetches the entries that requests of this kind have created, such as the patient's orders, the newest first. The
   * parameter is the `previousCount` of the request whose response was lost.
   */
  findExistingEntries: (previousCount: number) => Promise<ExistingEntry<Result>[]>;
  /** The number of entries before this request. Only needed for entries without a date, such as basket items. */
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
      resendWithoutCheck({ checkError, previousRequest, askToResend }),
    );
    if (previousEntry) {
      const hasNewPayload = !isSamePayload;
      // Don't ask about basket items, which have no date: the patient sees them before ordering.
      const needsConfirmation = hasNewPayload && previousEntry.date !== undefined;
      const shouldSend = needsConfirmation ? await askToResend('arrived') : hasNewPayload;
      if (!shouldSend) {
        forgetRequest();
        return previousEntry.returnValue;
      }
    }
  }

  // The back end may still save an earlier attempt, so keep its time for `findSavedEntry`.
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
    // Check after a rejection too, because an earlier attempt with this payload may have been saved.
    const shouldCheck = !isRejected || isSamePayload;
    const savedEntry = shouldCheck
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

/** Returns if the patient wants to send the request again without a check. Otherwise throws `checkError`. */
async function resendWithoutCheck({ checkError, previousRequest, askToResend }: FailedCheck): Promise<undefined> {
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
 * Forgets an unconfirmed request if the number of entries, such as basket items, hasn't increased since.
 *
 * Call this before another request adds entries without a date. Otherwise, `sendOnce` couldn't tell which request has
 * added an entry.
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

/** Returns the entry that this request has created, if any. Searches again while the request may still be in flight. */
async function findSavedEntry<Result>(
  request: UnconfirmedRequest,
  findExistingEntries: Options<Result>['findExistingEntries'],
): Promise<ExistingEntry<Result> | undefined> {
  const entries = await retryWithTimeout(() => findExistingEntries(request.amount));
  // The dates are from the server's clock, so the app needs the difference to the phone's clock.
  if (entries.some(({ date }) => date)) await getServerTime().catch(() => {});
  const savedEntry = entries.find(({ date }) => date === undefined || wasCreatedBy(request, date));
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

function wasCreatedBy({ tries: attempts }: UnconfirmedRequest, creationDate: string): boolean {
  const creationTime = toInstant(creationDate).valueOf();
  /** The difference between the server's clock and the phone's clock. */
  const currentClockOffset = store.getState().Time.delta ?? 0;
  return attempts.some(({ at: sendTimeOnPhone, ahead: clockOffsetAtAttempt }) => {
    // If the phone's clock was changed, either of these times can be right, so accept both.
    const sendTime = sendTimeOnPhone + currentClockOffset;
    const otherSendTime = sendTimeOnPhone + (clockOffsetAtAttempt ?? currentClockOffset);
    const earliestCreationTime = Math.min(sendTime, otherSendTime) - maxDateRoundingMs;
    const latestCreationTime = Math.max(sendTime, otherSendTime) + maxProcessingMs;
    return creationTime > earliestCreationTime && creationTime < latestCreationTime;
  });
}

/** Some services reject without an error, which counts as a network error. */
function isOffline(failure?: Partial<RequestFailure>): boolean {
  const isNetworkError = !failure || failure.message === 'Network Error';
  return isNetworkError && !store.getState().Connection.hasInternet;
}

/** The largest prime number with 32 bits. */
const hashModulus = 4_294_967_291;

/** Saved requests stay on the phone after a sign-out, so they must not reveal the patient's data. */
function createHash(value: unknown): number {
  const characters = [...(JSON.stringify(value) ?? '')];
  return characters.reduce((hash, character) => (hash * 31 + character.charCodeAt(0)) % hashModulus, 0);
}
