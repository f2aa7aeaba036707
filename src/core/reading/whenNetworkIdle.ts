import { PendingRequest } from '../requests/PendingRequest';

const checkIntervalMs = 100;
/**
 * The next task starts after this number of checks in a row without a request in flight. One check isn't enough,
 * because a response often leads to the next request.
 */
const requiredIdleChecks = 3;
/** After this number of checks, the next task starts even if requests are in flight. */
const maxChecks = 300;

const waitingTasks = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;
let checksSinceLastTask = 0;
let consecutiveIdleChecks = 0;

/**
 * Runs a task when no request has been in flight for a moment. Use this for requests that the patient isn't waiting
 * for, such as those for a badge. Waiting tasks start one after the other. Call the returned function to cancel the
 * task.
 */
export function whenNetworkIdle(task: () => void): () => void {
  // Wrap the task, so that the same task can be in the set more than once.
  const waitingTask = () => task();
  waitingTasks.add(waitingTask);
  timer ??= setInterval(checkNetworkAndStartNextTask, checkIntervalMs);
  return () => void waitingTasks.delete(waitingTask);
}

function checkNetworkAndStartNextTask(): void {
  checksSinceLastTask += 1;
  consecutiveIdleChecks = PendingRequest.isAnyPending() ? 0 : consecutiveIdleChecks + 1;
  const isIdle = consecutiveIdleChecks >= requiredIdleChecks;
  const hasWaitedTooLong = checksSinceLastTask >= maxChecks;
  if (!isIdle && !hasWaitedTooLong) return;

  // Each task can send requests, so wait for an idle network again after it.
  checksSinceLastTask = 0;
  consecutiveIdleChecks = 0;
  const [nextTask] = waitingTasks;
  if (!nextTask) {
    // No task is waiting, so stop the interval that calls this function.
    clearInterval(timer);
    timer = undefined;
    return;
  }
  waitingTasks.delete(nextTask);
  nextTask();
}
