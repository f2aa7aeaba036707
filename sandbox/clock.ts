export const minuteMs = 60_000;
export const hourMs = 60 * minuteMs;
export const dayMs = 24 * hourMs;

/** Formats a time like the back end, such as "2026-03-01T01:30:00.000Z". */
export const toISO = (timestamp: number | string): string => new Date(timestamp).toISOString();

/** The sandbox's clock. It keeps running like a real clock, and tests can set it to another time. */
export class Clock {
  private offset = 0;

  now(): number {
    return Date.now() + this.offset;
  }

  set(timestamp: number): void {
    this.offset = timestamp - Date.now();
  }

  move(milliseconds: number): void {
    this.offset += milliseconds;
  }
}
