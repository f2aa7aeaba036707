import type { Call, Fault, SampleAccount } from './controlTypes.ts';

/** Sends a call under /control and gives the answer's text; throws when the sandbox refuses. */
export type AskSandbox = (method: string, path: string, body?: string) => Promise<string>;

/** Plays the other side, for tests and journeys: `control.post('/version', { version: 20250732 })`. */
export function controlClient(askSandbox: AskSandbox) {
  const ask = async <Answer>(method: string, path: string, body?: unknown): Promise<Answer> =>
    JSON.parse(await askSandbox(method, path, body === undefined ? undefined : JSON.stringify(body)));

  return {
    get: <Answer>(path: string) => ask<Answer>('GET', path),
    post: <Answer>(path: string, body: unknown = {}) => ask<Answer>('POST', path, body),
    delete: <Answer>(path: string) => ask<Answer>('DELETE', path),

    /** Makes an account and signs it in; any of its details can be given, and `more` adds so many patient records. */
    newAccount: (details: object = {}) => ask<SampleAccount>('POST', '/accounts', details),
    /** The calls to paths that begin so, as in `control.calls('/api/time')`. */
    calls: (path: string) => ask<Call[]>('GET', `/calls?path=${encodeURIComponent(path)}`),
    /** Slows, refuses or drops the next call that fits. */
    fault: (fault: Fault) => ask<void>('POST', '/faults', fault),
    /** Moves the sandbox's clock forward. */
    moveClock: (milliseconds: number) => ask<{ now: number }>('POST', '/clock', { move: milliseconds }),
  };
}
