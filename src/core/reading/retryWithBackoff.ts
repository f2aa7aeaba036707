import { store } from '../store/store';

const minDelayMs = 2000;
/** The delay can be longer while the socket is disconnected, because its reconnect starts the next attempt anyway. */
const getMaxDelayMs = () => (isConnected() ? 15_000 : 50_000);

/**
 * Repeats a task until the returned function is called. All retries of failed reads use these delays: they start short
 * and double after each attempt. After a slow attempt, the delay is at least as long as that attempt took. When the
 * socket reconnects, the next attempt starts immediately.
 */
export function retryWithBackoff(task: () => unknown): () => void {
  let delayMs = minDelayMs;
  let timer: ReturnType<typeof setTimeout>;
  let latestAttempt = 0;

  const scheduleAttempt = (previousDurationMs = 0) => {
    const nextDelayMs = Math.max(delayMs, previousDurationMs);
    timer = setTimeout(runAttempt, Math.min(nextDelayMs, getMaxDelayMs()));
    delayMs *= 2;
  };
  async function runAttempt() {
    clearTimeout(timer);
    latestAttempt += 1;
    const attempt = latestAttempt;
    const startTime = Date.now();
    try {
      await task();
    } catch {
      // The next attempt follows. The caller stops the retries once the task has succeeded.
    }
    if (attempt === latestAttempt) scheduleAttempt(Date.now() - startTime);
  }

  scheduleAttempt();
  const stopListening = onReconnect(() => {
    delayMs = minDelayMs;
    // Don't wait for the current attempt: it may hang until its request times out.
    void runAttempt();
  });
  return () => {
    // If an attempt is still running, it is no longer the latest one after this. So it doesn't schedule another
    // attempt.
    latestAttempt += 1;
    clearTimeout(timer);
    stopListening();
  };
}

const isConnected = () => store.getState().Connection.hasInternet;

/**
 * Calls the listener when the socket reconnects, because requests then work again. While the socket seems connected,
 * requests can still fail: the socket doesn't notice every lost connection.
 */
function onReconnect(listener: () => void): () => void {
  let wasConnected = isConnected();
  return store.subscribe(() => {
    const hasReconnected = !wasConnected && isConnected();
    wasConnected = isConnected();
    if (hasReconnected) listener();
  });
}
