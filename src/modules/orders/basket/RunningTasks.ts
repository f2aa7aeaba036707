import { ObservableValue } from '@/core/contextStore';

type Tasks = ReadonlyMap<string, Promise<unknown>>;

export class RunningTasks extends ObservableValue<Tasks> {
  constructor() {
    super(new Map());
  }

  /**
   * If a task with this key is already running, returns its promise. `startTask` should call `isAbandoned` after each
   * `await`, and stop if the result is true.
   */
  startOrJoin(key: string, startTask: (isAbandoned: () => boolean) => Promise<unknown>): Promise<unknown> {
    const runningTask = this.value.get(key);
    if (runningTask) return runningTask;

    // Compare the promises and not only the keys, because a new task can have the key of an abandoned task.
    const isAbandoned = () => this.value.get(key) !== task;
    const task: Promise<unknown> = startTask(isAbandoned)
      .catch((error) => {
        if (!isAbandoned()) throw error;
      })
      .finally(() => {
        if (!isAbandoned()) this.remove(key);
      });
    this.set(new Map([...this.value, [key, task]]));
    return task;
  }

  /** Removes a task from the list. From then on, errors of the task are ignored. */
  abandon(key: string): Promise<unknown> | undefined {
    const task = this.value.get(key);
    this.remove(key);
    return task;
  }

  private remove(key: string): void {
    const otherTasks = [...this.value].filter(([otherKey]) => otherKey !== key);
    this.set(new Map(otherTasks));
  }

  waitUntilIdle(): Promise<void> {
    return new Promise((resolve) => {
      const resolveIfIdle = () => {
        const isIdle = this.value.size === 0;
        if (!isIdle) return;
        unsubscribe();
        resolve();
      };
      const unsubscribe = this.subscribe(resolveIfIdle);
      resolveIfIdle();
    });
  }
}
