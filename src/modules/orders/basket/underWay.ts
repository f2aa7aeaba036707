import { HeldValue } from '@/core/contextStore';

type Tasks = ReadonlyMap<string, Promise<unknown>>;

/** What is being done just now, each by a key. Whoever asks for the same meanwhile gets the end of that one. */
export class UnderWay extends HeldValue<Tasks> {
  constructor() {
    super(new Map());
  }

  /** A task that was dropped fails in silence. After a wait it can ask for that: another one may have its key by then. */
  join(key: string, start: (isHeld: () => boolean) => Promise<unknown>): Promise<unknown> {
    const known = this.value.get(key);
    if (known) return known;
    const isHeld = () => this.value.get(key) === task;
    // Given the task, `finally` would wait for itself.
    const task: Promise<unknown> = start(isHeld)
      .catch((failure) => (isHeld() ? Promise.reject(failure) : undefined))
      .finally(() => void (isHeld() && this.drop(key)));
    this.set(new Map([...this.value, [key, task]]));
    return task;
  }

  /** Gives what nobody waits for any more. */
  drop(key: string): Promise<unknown> | undefined {
    const task = this.value.get(key);
    this.set(new Map([...this.value].filter(([other]) => other !== key)));
    return task;
  }

  end(): Promise<void> {
    return new Promise((resolve) => {
      const look = () => {
        if (this.value.size) return;
        stop();
        resolve();
      };
      const stop = this.subscribe(look);
      look();
    });
  }
}
