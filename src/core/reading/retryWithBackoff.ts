import { store } from '../store/store';

/** In milliseconds. */
const shortestPause = 2000;
/** While the live connection stands, nobody tells when the back end answers again. */
const longestPause = () => (isConnected() ? 15_000 : 50_000);

/**
 * The one rule for when a failed read is tried again: soon, then more and more seldom, and at once when the live
 * connection is back. A try that took long, as on a dead line, is followed by as long a pause. It goes on until the
 * result is called.
 */
export function retryWithBackoff(task: () => unknown): () => void {
  let pause = shortestPause;
  let timer: ReturnType<typeof setTimeout>;
  let newest = 0;

  const wait = (lastTook = 0) => {
    timer = setTimeout(run, Math.min(Math.max(pause, lastTook), longestPause()));
    pause *= 2;
  };
  async function run() {
    clearTimeout(timer);
    newest += 1;
    const mine = newest;
    const begun = Date.now();
    try {
      await task();
    } catch {
      // Whoever keeps the data knows.
    }
    if (mine === newest) wait(Date.now() - begun);
  }

  wait();
  // A try from before may hang until its time is out.
  const stopListening = onReconnected(() => {
    pause = shortestPause;
    void run();
  });
  return () => {
    newest += 1;
    clearTimeout(timer);
    stopListening();
  };
}

const isConnected = () => store.getState().Connection.hasInternet;

/**
 * The app hears of a cut only from its socket, and not of each: while that seems connected, requests may fail all the
 * same. But once it is back, so is the line.
 */
function onReconnected(notify: () => void): () => void {
  let was = isConnected();
  return store.subscribe(() => {
    const isBack = !was && isConnected();
    was = isConnected();
    if (isBack) notify();
  });
}
