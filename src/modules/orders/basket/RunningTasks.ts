import { ObservableValue } from '@/core/contextStore';

type Tasks = ReadonlyMap<string, Promise<unknown>>;

/** Running tasks by key. Starting a task that is already running returns the same promise. */
export class RunningTasks extends ObservableValue<Tasks> {
  constructor() {
    super(new Map());
  }

  /** After an `await`, a task can call `isActive` to check that it has not been abandoned. */
  runOrJoin(key: string, startTask: (isActive: () => boolean) => Promise<unknown>): Promise<unknown> {
    const runningTask = this.value.get(key);
    if (runningTask) return runningTask;

    // Compares the promises, because a new task may be running under the key of an abandoned one.
    const isActive = () => this.value.get(key) === task;
    const task: Promise<unknown> = startTask(isActive)
      .catch((error) => {
        if (isActive()) throw error;
      })
      .finally(() => {
        if (isActive()) void this.abandon(key);
      });
    this.set(new Map([...this.value, [key, task]]));
    return task;
  }

  /** Removes a task from the list without stopping it, and returns it. Its errors are ignored from now on. */
  abandon(key: string): Promise<unknown> | undefined {
    const task = this.value.get(key);
    const otherTasks = [...this.value].filter(([otherKey]) => otherKey !== key);
    this.set(new Map(otherTasks));
    return task;
  }

  waitUntilIdle(): Promise<void> {
    return new Promise((resolve) => {
      const resolveIfIdle = () => {
        if (this.value.size) return;
        unsubscribe();
        resolve();
      };
      const unsubscribe = this.subscribe(resolveIfIdle);
      resolveIfIdle();
    });
  }
}
