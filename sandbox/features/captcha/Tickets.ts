import { randomUUID } from 'node:crypto';

import type { Clock } from '../../clock.ts';

/** Passes that are good for one use and a short time. */
export class Tickets {
  private readonly ends = new Map<string, number>();
  private readonly clock: Clock;
  private readonly lifetime: number;

  constructor(clock: Clock, lifetime: number) {
    this.clock = clock;
    this.lifetime = lifetime;
  }

  issue(): string {
    const ticket = randomUUID();
    this.ends.set(ticket, this.clock.now() + this.lifetime);
    return ticket;
  }

  /** Whether the ticket is good; it stays so. */
  holds(ticket: string): boolean {
    return (this.ends.get(ticket) ?? 0) > this.clock.now();
  }

  /** Whether the ticket was good; it isn't any more. */
  take(ticket: string): boolean {
    const good = this.holds(ticket);
    this.ends.delete(ticket);
    return good;
  }
}
