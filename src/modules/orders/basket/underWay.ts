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
    const task = start().finally(() => this.set(new Map([...this.value].filter(([other]) => other !== key))));
    this.set(new Map([...this.value, [key, task]]));
    return task;
  }

  async end(): Promise<void> {
    while (this.value.size) await Promise.allSettled(this.value.values());
  }
}

const lastOf = new Map<string, Promise<unknown>>();

/** One request for a line or prescription after the other, so that none overtakes another. */
export function inTurn(place: string, request: () => Promise<unknown>): Promise<unknown> {
  const turn = (lastOf.get(place) ?? Promise.resolve()).then(request, request);
  lastOf.set(place, turn);
  return turn;
}
