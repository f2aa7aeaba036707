import type { MiddlewareHandler } from 'hono';

/** What the next matching call gets instead of, or before, its own answer. */
export type Fault = {
  /** The beginning of the path, as in "/api/patient/account"; every path where it is missing. */
  path?: string;
  method?: string;
  /** Wait this long, then answer. */
  delay?: number;
  /** Answer with this status and body; "drop" cuts the connection. */
  status?: number | 'drop';
  body?: unknown;
  /** How many calls it meets, 1 where it is missing. */
  times?: number;
};

export class Faults {
  private waiting: Fault[] = [];

  add(fault: Fault): void {
    this.waiting.push({ times: 1, ...fault });
  }

  clear(): void {
    this.waiting = [];
  }

  /** The fault that meets this call, if any; it is used up by that. */
  take(method: string, path: string): Fault | undefined {
    const found = this.waiting.find((f) => path.startsWith(f.path ?? '') && (f.method ?? method) === method);
    if (found) {
      found.times = (found.times ?? 1) - 1;
      if (found.times <= 0) this.waiting = this.waiting.filter((fault) => fault !== found);
    }
    return found;
  }
}

export const answerWithFaults =
  (faults: Faults): MiddlewareHandler =>
  async (call, next) => {
    // A preflight is the browser's own question, not a call of the app.
    const fault = call.req.method === 'OPTIONS' ? undefined : faults.take(call.req.method, call.req.path);
    if (fault?.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay));
    if (fault?.status === 'drop') {
      (call.env as { outgoing?: { destroy(): void } }).outgoing?.destroy();
      return call.body(null);
    }
    if (fault?.status) return call.json(fault.body ?? {}, fault.status as 500);
    await next();
  };
