/** The longest time that a task waits for the app to be idle, in milliseconds. */
const idleTimeout = 500;
/** The startup ends after this time even if no screen has opened, in milliseconds. */
const startupTimeout = 4000;

/** Schedules the tasks that wait for the end of the startup. Undefined when the app is not starting. */
let schedulersAfterStartup: Set<() => void> | undefined;

/**
 * Runs a task when the app is idle, so that it does not disturb touches or animations. During startup, the task waits
 * for the first screen. Returns a function that cancels the task.
 */
export function runAfterInteractions(task: () => void): () => void {
  if (!schedulersAfterStartup) return runWhenIdle(task);
  const scheduleTask = () => {
    cancel = runWhenIdle(task);
  };
  let cancel = () => {
    schedulersAfterStartup?.delete(scheduleTask);
  };
  schedulersAfterStartup.add(scheduleTask);
  return () => cancel();
}

/** Resolves when `runAfterInteractions` would run a task. */
export const waitForInteractions = () => new Promise<void>((resolve) => void runAfterInteractions(resolve));

/**
 * From now on, the tasks of `runAfterInteractions` wait for `endStartup`, because they would delay the first screen.
 */
export function beginStartup(): void {
  schedulersAfterStartup = new Set();
  setTimeout(endStartup, startupTimeout);
}

export function endStartup(): void {
  const schedulers = schedulersAfterStartup ?? [];
  schedulersAfterStartup = undefined;
  for (const scheduleTask of schedulers) scheduleTask();
}

function runWhenIdle(task: () => void): () => void {
  if (typeof requestIdleCallback === 'function') {
    const handle = requestIdleCallback(task, { timeout: idleTimeout });
    return () => cancelIdleCallback(handle);
  }
  const timer = setTimeout(task, 0);
  return () => clearTimeout(timer);
}
