/**
 * Generates the same random numbers in every run. Each kind of sample data has its own generator, seeded with its name,
 * so that a new feature doesn't change the sample data of other features.
 */
export class SeededRandom {
  /**
   * The state of the generator. It starts as a hash of the seed (FNV-1a), and changes with each random number
   * (Mulberry32).
   */
  private state = 2166136261;

  constructor(seed: string) {
    for (const letter of seed) this.state = Math.imul(this.state ^ letter.charCodeAt(0), 16777619);
  }

  /** Returns a random number from 0 up to, but not including, 1. */
  next(): number {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.state ^ (this.state >>> 15), this.state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  /** Returns a random whole number from `lowest` to `highest`, including both. */
  between(lowest: number, highest: number): number {
    return lowest + Math.floor(this.next() * (highest - lowest + 1));
  }

  pick<Item>(items: readonly [Item, ...Item[]]): Item {
    return items[this.between(0, items.length - 1)] as Item;
  }

  /** Returns an id of letters and digits only, because the app cuts off some ids at "_". */
  createId(length = 12): string {
    return Array.from({ length }, () => this.between(0, 35).toString(36)).join('');
  }
}
