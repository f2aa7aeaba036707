/*
 * Registers control endpoints that read and change state shared with the rest of the sandbox: its
 * clock, its record of calls and its waiting faults. Handlers act on the objects taken from the
 * sandbox and keep no state of their own. The section at the end offers buttons that post to these
 * same endpoints, so a button and a direct request take the same path.
 */
import { HTTPException } from 'hono/http-exception';

import { hour } from '../clock.ts';
import type { Fault } from '../controlTypes.ts';
import { formatPhilippineDay } from '../philippineDays.ts';
import { parseBody } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';

const faultFields = ['delay', 'status', 'host', 'path', 'method', 'body', 'times'];

/** The handles that belong to no feature: the clock, the calls that came in, and slow, refused or failed calls. */
export function control({ control, clock, faults, calls, unknownCalls }: Sandbox) {
  control.get('/clock', 'Tells the sandbox’s time.', (call) => call.json({ now: clock.now() }));
  control.post('/clock', 'Sets the clock to `set`, an ISO time, or moves it by `move` milliseconds.', async (call) => {
    // Both fields are optional and can be combined: `set` gives the starting point, or the current
    // time if it is missing, and `move` is added to it. With `set` at 1,000 ms after the epoch and
    // `move` at 500, the clock ends at 1,500.
    const { move = 0, set } = await call.req.json<{ move?: number; set?: string }>();
    const instant = set === undefined ? clock.now() : Date.parse(set);
    // `Date.parse` returns NaN for text it can't read, which would otherwise end up in the clock.
    if (!Number.isFinite(instant + move)) throw new HTTPException(400, { message: 'That is no time.' });
    clock.set(instant + move);
    return call.json({ now: clock.now() });
  });

  control.get('/calls', 'Lists the calls that came in to paths that begin with `?path=`.', (call) =>
    call.json(calls.to(call.req.query('path') ?? '')),
  );
  control.delete('/calls', 'Forgets the calls that came in.', (call) => {
    calls.clear();
    return call.json({});
  });

  // `splice(0)` empties the shared array in place and returns what it held, so each unknown call
  // is reported once.
  control.delete('/calls/unknown', 'Lists the calls for which there was no route, and forgets them.', (call) =>
    call.json(unknownCalls.splice(0)),
  );

  control.post(
    '/faults',
    'Slows (`delay`) or fails (`status`, "drop", or "lost" for the answer alone) the next `times` calls to `host` and `path`.',
    async (call) => {
      const fault: Fault = await parseBody(call);
      const known = Object.keys(fault).every((name) => faultFields.includes(name));
      // An empty body passes the check of field names, because `every` is true for an empty list,
      // so the second condition has to reject it. A `delay` of 0 counts as missing.
      if (!known || !(fault.delay || fault.status)) {
        const message = `A fault needs a delay or a status, and knows only these fields: ${faultFields.join(', ')}.`;
        throw new HTTPException(400, { message });
      }
      faults.add(fault);
      return call.json({});
    },
  );
  control.delete('/faults', 'Takes back the faults that still wait.', (call) => {
    faults.clear();
    return call.json({});
  });

  // The content is built by a function, so the fault count and the date are read when it is
  // called, not at registration.
  control.section('Faults and time', () => [
    {
      text: 'The next ten calls to the API',
      buttons: [
        { label: 'Slow down', post: '/faults', body: { delay: 3000, times: 10 } },
        { label: 'Fail', post: '/faults', body: { status: 500, times: 10 } },
        { label: 'Cut off', post: '/faults', body: { status: 'drop', times: 10 } },
      ],
    },
    { text: `Calls that will meet a fault: ${faults.count()}`, buttons: [{ label: 'Mend', delete: '/faults' }] },
    {
      text: `Today is ${formatPhilippineDay(clock.now())}`,
      buttons: [
        { label: 'An hour on', post: '/clock', body: { move: hour } },
        { label: 'A day on', post: '/clock', body: { move: 24 * hour } },
      ],
    },
  ]);
}
