import { store } from '../store/store';

const minDelayMs = 2000;
/** While the socket is disconnected, a long delay does no harm: a reconnect starts an attempt immediately. */
const getMaxDelayMs = () => (isConnected() ? 15_000 : 50_000);

/**
 * Repeats a task until the returned function is called. The delay between two attempts starts short and doubles after
 * each attempt. After a slow attempt, the delay is at least as long as that attempt took. When the socket reconnects,
 * the next attempt starts immediately.
 */
export function retryWithBackoff(task: () => unknown): () => void {
  let delayMs = minDelayMs;
  let timer: ReturnType<typeof setTimeout>;
  let latestAttemptNumber = 0;

  const scheduleAttempt = (previousAttemptMs = 0) => {
    const nextDelayMs = Math.max(delayMs, previousAttemptMs);
    timer = setTimeout(runAttempt, Math.min(nextDelayMs, getMaxDelayMs()));
    delayMs *= 2;
  };
  async function runAttempt() {
    clearTimeout(timer);
    latestAttemptNumber += 1;
    const attemptNumber = latestAttemptNumber;
    const startTime = Date.now();
    try {
      await task();
    } catch {
      // Ignore the error, because another attempt follows.
    }
    // If a reconnect has started a newer attempt, only the newer attempt schedules the next one.
    if (attemptNumber === latestAttemptNumber) scheduleAttempt(Date.now() - startTime);
  }

  scheduleAttempt();
  const removeReconnectListener = onReconnect(() => {
    delayMs = minDelayMs;
    // Don't wait for the current attempt: it may hang until its request times out.
    void runAttempt();
  });
  return () => {
    // Prevent a running attempt from scheduling the next one.
    latestAttemptNumber += 1;
    clearTimeout(timer);
    removeReconnectListener();
  };
}

const isConnected = () => store.getState().Connection.hasInternet;

function onReconnect(listener: () => void): () => void {
  let wasConnected = isConnected();
  return store.subscribe(() => {
    const hasReconnected = !wasConnected && isConnected();
    wasConnected = isConnected();
    if (hasReconnected) listener();
  });
}
