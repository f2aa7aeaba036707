/** The sandbox's own time: it runs like a real clock, and tests can move it. */
export class Clock {
  private ahead = 0;

  now(): number {
    return Date.now() + this.ahead;
  }

  move(milliseconds: number): void {
    this.ahead += milliseconds;
  }

  set(instant: number): void {
    this.ahead = instant - Date.now();
  }
}
