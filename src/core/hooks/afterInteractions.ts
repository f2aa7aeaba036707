/** No task waits longer than this for a quiet moment. */
const longestWait = 500;

/** Runs a task when running touches and animations leave time for it. The result cancels it. */
export function afterInteractions(task: () => void): () => void {
  if (typeof requestIdleCallback === 'function') {
    const handle = requestIdleCallback(task, { timeout: longestWait });
    return () => cancelIdleCallback(handle);
  }
  const timer = setTimeout(task, 0);
  return () => clearTimeout(timer);
}
