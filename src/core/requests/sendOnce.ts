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

/**
 * After an outage of this length, the patient can send a request again although the app couldn't check whether the
 * previous attempt was saved. Most outages are shorter.
 */
const longOutageMs = 600_000;
/** The longest time from sending a request until the back end has saved its data. */
const maxProcessingMs = 120_000;
/**
 * The longest timeout of a request. If the app is closed during a request, the request can still arrive within this
 * time.
 */
const maxRequestMs = 60_000;
const checkIntervalMs = 3000;
/** The back end may round the date of an entry down to whole seconds. */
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
  /** The result of `send` for this entry. Returned by `sendOnce` if the response was lost. */
  returnValue: Result;
};

type Options<Result> = {
  /**
   * A text that identifies this kind of request, such as "order medicine". If `findExistingEntries` only finds the
   * entries of one patient, the text has to identify that patient too.
   */
  requestKind: string;
  /** Everything that the patient has chosen. Must be equal if the patient sends the same request again. */
  payload?: unknown;
  send: () => Promise<Result>;
  /**
   * Fetches what such requests have created so far, for example the patient's orders, the newest first. If a response
   * was lost, `sendOnce` looks for the new order in this list. The parameter is the `previousCount` of the lost
   * request.
   */
  findExistingEntries: (previousCount: number) => Promise<ExistingEntry<Result>[]>;
  /**
   * How many entries, such as basket items, exist before this request. If the entries have no dates,
   * `findExistingEntries` needs this number to find out whether an entry was added.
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
      resendWithoutCheck({ checkError, previousRequest, askToResend }),
    );
    if (previousEntry) {
      const hasNewPayload = !isSamePayload;
      // Entries without a date are usually basket items. Don't ask, because the patient sees them before ordering.
      const needsConfirmation = hasNewPayload && previousEntry.date !== undefined;
      const shouldSend = needsConfirmation ? await askToResend('arrived') : hasNewPayload;
      if (!shouldSend) {
        forgetRequest();
        return previousEntry.returnValue;
      }
    }
  }

  // The back end may still save an earlier attempt. `findSavedEntry` finds its entry by the time of the attempt.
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
    // The back end may reject this attempt because an earlier attempt with the same payload has already arrived.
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

/**
 * After a long outage, asks the patient whether to send a request again, although the previous attempt may have been
 * saved. Throws `checkError` if the patient isn't asked or doesn't agree.
 */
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
 * Forgets a request whose response was lost, if the back end hasn't saved it: the number of entries, such as basket
 * items, hasn't increased.
 *
 * Call this before another request adds entries that have no date. Otherwise, `sendOnce` couldn't tell which request
 * has added an entry.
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
 * Returns the entry that the back end has created for this request, if any. Repeats the check while the request may
 * still arrive.
 */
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

/** Whether the entry was created shortly after one of the request's attempts. */
function wasCreatedBy({ tries: attempts }: UnconfirmedRequest, creationDate: string): boolean {
  const creationTime = toInstant(creationDate).valueOf();
  /** The difference between the server's clock and the phone's clock. */
  const currentClockOffset = store.getState().Time.delta ?? 0;
  return attempts.some(({ at: sendTimeOnPhone, ahead: clockOffsetAtAttempt }) => {
    // If the phone's clock was changed, only one of these times is right, but the app can't know which one.
    const sendTime = sendTimeOnPhone + currentClockOffset;
    const otherSendTime = sendTimeOnPhone + (clockOffsetAtAttempt ?? currentClockOffset);
    const earliestCreationTime = Math.min(sendTime, otherSendTime) - maxDateRoundingMs;
    const latestCreationTime = Math.max(sendTime, otherSendTime) + maxProcessingMs;
    return creationTime > earliestCreationTime && creationTime < latestCreationTime;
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
