import { PendingRequest } from '../requests/PendingRequest';

const checkIntervalMs = 100;
/** One idle check isn't enough, because a response often leads to the next request. */
const requiredIdleChecks = 3;
/** After this number of checks, the next task starts even if requests are in flight. */
const maxChecks = 300;

const waitingTasks = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;
/** How often the timer has checked for requests in flight since the last task started. */
let checkCount = 0;
/** How many times in a row the timer has found no request in flight. */
let idleCheckCount = 0;

/**
 * Runs a task when no request has been in flight for a moment. Use this for requests that the patient isn't waiting
 * for, such as those for a badge. Waiting tasks start one after the other. Call the returned function to cancel the
 * task.
 */
export function whenNetworkIdle(task: () => void): () => void {
  // Wrap the task, so that the same task can be in the set more than once.
  const waitingTask = () => task();
  waitingTasks.add(waitingTask);
  timer ??= setInterval(startNextTaskIfIdle, checkIntervalMs);
  return () => void waitingTasks.delete(waitingTask);
}

/** The timer calls this function every 100 ms. Starts a task when several calls in a row find no request in flight. */
function startNextTaskIfIdle(): void {
  checkCount += 1;
  idleCheckCount = PendingRequest.isAnyPending() ? 0 : idleCheckCount + 1;
  const isIdle = idleCheckCount >= requiredIdleChecks;
  const hasWaitedTooLong = checkCount >= maxChecks;
  if (!isIdle && !hasWaitedTooLong) return;

  // The next task has to wait for an idle network again, because this one can send requests.
  checkCount = 0;
  idleCheckCount = 0;
  const [nextTask] = waitingTasks;
  if (!nextTask) {
    clearInterval(timer);
    timer = undefined;
    return;
  }
  waitingTasks.delete(nextTask);
  nextTask();
}
