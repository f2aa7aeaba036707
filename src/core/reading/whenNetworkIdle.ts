import { PendingRequest } from '../requests/PendingRequest';

/** In milliseconds, from one look at the line to the next. */
const pause = 100;
/** So many looks in a row have to find it free, since one answer often leads to the next question. */
const enough = 3;
/** After so many looks a task begins on a busy line, too. */
const patience = 300;

const waiting = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;
let looks = 0;
let free = 0;

/**
 * For what is fetched ahead, or shown only as a badge: it takes no connection from what the patient waits for. Such tasks
 * begin one after the other, each once no request has been on its way for a moment. The result calls it off.
 */
export function whenNetworkIdle(task: () => void): () => void {
  const entry = () => task();
  waiting.add(entry);
  timer ??= setInterval(look, pause);
  return () => void waiting.delete(entry);
}

function look(): void {
  looks += 1;
  free = PendingRequest.isAnyPending() ? 0 : free + 1;
  if (free < enough && looks < patience) return;
  looks = 0;
  free = 0;
  const [next] = waiting;
  if (next) {
    waiting.delete(next);
    next();
  } else {
    clearInterval(timer);
    timer = undefined;
  }
}
