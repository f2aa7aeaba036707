/** The longest time that a task waits for the app to be idle, in milliseconds. */
const idleTimeoutMs = 500;
/** The startup ends after this time even if no screen has opened. */
const startupTimeoutMs = 4000;

/** Functions to call when the startup ends. Each one schedules a task. Undefined after the startup. */
let startupQueue: Set<() => void> | undefined;

/**
 * Runs a task when the app is idle, so that it does not disturb touches or animations. During startup, the task waits
 * for the first screen. Returns a function that cancels the task.
 */
export function runAfterInteractions(task: () => void): () => void {
  if (!startupQueue) return runWhenIdle(task);

  let cancelScheduledTask: (() => void) | undefined;
  const scheduleTask = () => {
    cancelScheduledTask = runWhenIdle(task);
  };
  startupQueue.add(scheduleTask);
  return function cancelTask() {
    // The task is in the queue until the startup ends. Then it is scheduled.
    startupQueue?.delete(scheduleTask);
    cancelScheduledTask?.();
  };
}

/** `runAfterInteractions` as a promise: resolves when the app is idle. */
export const waitForInteractions = () => new Promise<void>((resolve) => void runAfterInteractions(resolve));

/**
 * Makes the tasks of `runAfterInteractions` wait until `endStartup`, because they would delay the first screen.
 */
export function beginStartup(): void {
  startupQueue = new Set();
  setTimeout(endStartup, startupTimeoutMs);
}

export function endStartup(): void {
  const scheduleFunctions = startupQueue ?? [];
  startupQueue = undefined;
  for (const scheduleTask of scheduleFunctions) scheduleTask();
}

function runWhenIdle(task: () => void): () => void {
  if (typeof requestIdleCallback === 'function') {
    const callbackId = requestIdleCallback(task, { timeout: idleTimeoutMs });
    return () => cancelIdleCallback(callbackId);
  }
  const timer = setTimeout(task, 0);
  return () => clearTimeout(timer);
}
