/** No task waits longer than this for a quiet moment. */
const longestWait = 500;
/** A start that leads to no screen ends after this time. */
const longestStart = 4000;

/** What begins when the app has started; undefined once it has. */
let afterStart: Set<() => void> | undefined;

/** Runs a task when the start, running touches and animations leave time for it. The result cancels it. */
export function runAfterInteractions(task: () => void): () => void {
  if (!afterStart) return whenIdle(task);
  let cancel = () => {
    afterStart?.delete(begin);
  };
  const begin = () => {
    cancel = whenIdle(task);
  };
  afterStart.add(begin);
  return () => cancel();
}

/** The same as a promise, for work that is part of a longer one. */
export const waitForInteractions = () => new Promise<void>((go) => void runAfterInteractions(go));

/** Holds back all such tasks until the first screen stands, since each would delay it. */
export function beginStartup(): void {
  afterStart = new Set();
  setTimeout(endStartup, longestStart);
}

export function endStartup(): void {
  const tasks = afterStart ?? [];
  afterStart = undefined;
  for (const begin of tasks) begin();
}

function whenIdle(task: () => void): () => void {
  if (typeof requestIdleCallback === 'function') {
    const handle = requestIdleCallback(task, { timeout: longestWait });
    return () => cancelIdleCallback(handle);
  }
  const timer = setTimeout(task, 0);
  return () => clearTimeout(timer);
}
