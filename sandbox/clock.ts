export const minute = 60_000;
export const hour = 60 * minute;
export const day = 24 * hour;

/** An instant as the back end writes it. */
export const toISO = (instant: number | string): string => new Date(instant).toISOString();

/** The sandbox's own time: it runs like a real clock, and tests can set it. */
export class Clock {
  private ahead = 0;

  now(): number {
    return Date.now() + this.ahead;
  }

  set(instant: number): void {
    this.ahead = instant - Date.now();
  }

  move(milliseconds: number): void {
    this.ahead += milliseconds;
  }
}
