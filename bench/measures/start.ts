import { type Bench, best, type Result, startOf } from '../measure.ts';

/** From nothing to a first screen that can be used, next to an empty app on the same packages. */
export async function measure({ browser, app, empty, saved }: Bench): Promise<Result[]> {
  const times = await best({
    empty: startOf(browser, empty, 'An empty app'),
    signedOut: startOf(browser, app, 'Enter your mobile number'),
    full: startOf(browser, app, 'Request Accepted', saved),
  });
  const next = (time: number, limit: number) =>
    ({ measured: time / times.empty, budget: 1.5, limit, unit: 'times' }) as const;
  return [
    { what: 'Start, signed out, next to an empty app', ...next(times.signedOut, 1.8) },
    { what: 'Start with 100 records and 5,000 messages, next to it', ...next(times.full, 2) },
  ];
}
