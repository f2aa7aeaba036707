import { _head } from './requests';

/** For how long an answer tells that the back end can be reached, in milliseconds. */
const trust = 5000;

let lastAnswer = Date.now();
let probe: Promise<void> | undefined;

/**
 * Settles with whether the back end can be reached: it rejects when not. Whoever asks meanwhile shares the question.
 * @unused
 */
export function checkInternet(): Promise<void> {
  if (!probe && Date.now() - lastAnswer <= trust) return Promise.resolve();
  probe ??= ask().finally(() => {
    probe = undefined;
  });
  return probe;
}

async function ask(): Promise<void> {
  const answered = await _head('/time').then(
    () => true,
    () => false,
  );
  lastAnswer = answered ? Date.now() : 0;
  if (!answered) return Promise.reject();
}
