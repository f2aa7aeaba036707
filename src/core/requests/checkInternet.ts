import { utc_isOverXSeconds } from '../dates/staleness';
import { store } from '../store/store';
import type { RequestFailure } from './RequestFailure';
import { _head } from './requests';

/** For how long an answer tells that the back end can be reached, in seconds. */
const trust = 5;

let lastAnswer = Date.now();
let probe: Promise<void> | undefined;

/** Settles with whether the back end can be reached: it rejects when not. Whoever asks meanwhile shares the question. */
export function checkInternet(): Promise<void> {
  if (!probe && !utc_isOverXSeconds(lastAnswer, trust)) return Promise.resolve();
  probe ??= ask().finally(() => {
    probe = undefined;
  });
  return probe;
}

/** Whether it is worth asking for all of these. Where the live connection is cut, one short question goes ahead of many. */
export const canReachBackend = async (things: unknown[]): Promise<boolean> =>
  things.length < 2 ||
  store.getState().Connection.hasInternet ||
  checkInternet().then(
    () => true,
    () => false,
  );

async function ask(): Promise<void> {
  const answered = await _head('/time').then(
    () => true,
    // A refusal is an answer, too.
    ({ status }: RequestFailure) => status !== undefined,
  );
  lastAnswer = answered ? Date.now() : 0;
  if (!answered) return Promise.reject();
}
