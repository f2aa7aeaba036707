import type { Call, Fault } from '../sandbox/controlTypes';

declare global {
  /** Set by the test environment: asks the sandbox of this test file under /control. */
  var askSandbox: (method: string, path: string, body?: string) => Promise<string>;
}

async function ask<Answer>(method: string, path: string, body?: unknown): Promise<Answer> {
  return JSON.parse(await globalThis.askSandbox(method, path, body === undefined ? undefined : JSON.stringify(body)));
}

/** Plays the other side in the sandbox of this test file: `control.post('/version', { version: 20250732 })`. */
export const control = {
  get: <Answer>(path: string) => ask<Answer>('GET', path),
  post: <Answer>(path: string, body: unknown = {}) => ask<Answer>('POST', path, body),
  delete: <Answer>(path: string) => ask<Answer>('DELETE', path),

  /** The calls to paths that begin so, as in `control.calls('/api/time')`. */
  calls: (path: string) => ask<Call[]>('GET', `/calls?path=${encodeURIComponent(path)}`),
  /** Slows, refuses or drops the next call that fits. */
  fault: (fault: Fault) => ask<void>('POST', '/faults', fault),
  /** Moves the sandbox's clock forward. */
  moveClock: (milliseconds: number) => ask<{ now: number }>('POST', '/clock', { move: milliseconds }),
};
