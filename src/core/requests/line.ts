import { store } from '../store/store';

/** Since when the back end has been silent, and when it last was: 0 after an answer. */
let silentSince = 0;
let lastSilence = 0;

const listeners = new Set<() => void>();

const isConnected = () => store.getState().Connection.hasInternet;

/** Whether nothing gets through. One lost answer isn't enough: the live connection is cut, too. */
export const isLineDead = (): boolean => silentSince > 0 && !isConnected();

/** In milliseconds, as far as the app knows. */
export const deadFor = (): number => (isLineDead() ? Date.now() - silentSince : 0);

/** Whether a request of the last so many milliseconds has shown it. */
export const wasDeadWithin = (milliseconds: number): boolean =>
  isLineDead() && Math.abs(Date.now() - lastSilence) < milliseconds;

/** To be told of each request to the back end that has ended: a refusal is an answer, too. */
export function noteLine(hasAnswered: boolean): void {
  const isBack = hasAnswered && isLineDead();
  lastSilence = hasAnswered ? 0 : Date.now();
  silentSince = hasAnswered ? 0 : silentSince || lastSilence;
  if (isBack) for (const notify of listeners) notify();
}

/**
 * Tells when the line is back, until the result is called. The app hears of a cut only from its socket, and not of each:
 * while that seems connected, requests may fail all the same. But once it is back, so is the line.
 */
export function onLineBack(notify: () => void): () => void {
  let was = isConnected();
  const stopListening = store.subscribe(() => {
    const isBack = !was && isConnected();
    was = isConnected();
    if (isBack) notify();
  });
  listeners.add(notify);
  return () => {
    stopListening();
    listeners.delete(notify);
  };
}
