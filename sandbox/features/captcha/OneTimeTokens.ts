import { randomUUID } from 'node:crypto';

import type { Clock } from '../../clock.ts';

/** Tokens that are valid for a short time, and can only be used once. */
export class OneTimeTokens {
  private readonly expiryTimes = new Map<string, number>();
  private readonly clock: Clock;
  private readonly lifetimeMs: number;

  constructor(clock: Clock, lifetimeMs: number) {
    this.clock = clock;
    this.lifetimeMs = lifetimeMs;
  }

  issue(): string {
    const token = randomUUID();
    this.expiryTimes.set(token, this.clock.now() + this.lifetimeMs);
    return token;
  }

  /** Checks a token without using it up. */
  isValid(token: string): boolean {
    return (this.expiryTimes.get(token) ?? 0) > this.clock.now();
  }

  /** Makes the token invalid. Returns whether it was valid until now. */
  redeem(token: string): boolean {
    const isValid = this.isValid(token);
    this.expiryTimes.delete(token);
    return isValid;
  }
}
