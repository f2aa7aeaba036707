import { HeldValue } from '@/core/contextStore';

type Tasks = ReadonlyMap<string, Promise<unknown>>;

/** What is being done just now, each by a key. Whoever asks for the same meanwhile gets the end of that one. */
export class UnderWay extends HeldValue<Tasks> {
  constructor() {
    super(new Map());
  }

  join(key: string, start: () => Promise<unknown>): Promise<unknown> {
    const known = this.value.get(key);
    if (known) return known;
    // Given the task, `finally` would wait for itself.
    const task = start().finally(() => void this.drop(key));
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
