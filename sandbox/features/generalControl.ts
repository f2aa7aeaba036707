import { HTTPException } from 'hono/http-exception';

import { dayMs, hourMs } from '../clock.ts';
import type { Fault } from '../controlTypes.ts';
import { formatPhilippineDay } from '../philippineDays.ts';
import { parseBody } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';

const faultFields = ['delay', 'status', 'host', 'path', 'method', 'body', 'times'];

/** Adds the general endpoints of /control: the clock, the request log, and faults that delay or fail requests. */
export function generalControlFeature({ control, clock, faults, requestLog, unhandledRequests }: Sandbox) {
  control.get('/clock', 'Returns the sandbox’s time.', (context) => context.json({ now: clock.now() }));
  control.post(
    '/clock',
    'Sets the clock to `set`, an ISO time, or moves it forward by `move` milliseconds.',
    async (context) => {
      const { move = 0, set } = await context.req.json<{ move?: number; set?: string }>();
      const startTime = set === undefined ? clock.now() : Date.parse(set);
      const newTime = startTime + move;
      if (!Number.isFinite(newTime)) throw new HTTPException(400, { message: 'Invalid time.' });
      clock.set(newTime);
      return context.json({ now: clock.now() });
    },
  );

  control.get('/calls', 'Lists the received requests whose path begins with `?path=`.', (context) =>
    context.json(requestLog.findByPathStart(context.req.query('path') ?? '')),
  );
  control.delete('/calls', 'Clears the list of received requests.', (context) => {
    requestLog.clear();
    return context.json({});
  });

  control.delete('/calls/unknown', 'Lists the received requests that have no route, and clears that list.', (context) =>
    context.json(unhandledRequests.splice(0)),
  );

  control.post(
    '/faults',
    'Delays the next requests by `delay` milliseconds, or fails them with a `status`: an HTTP status, "drop" for a lost request or "lost" for a lost response. `host`, `path` and `method` select the requests, and `times` limits their number.',
    async (context) => {
      const fault: Fault = await parseBody(context);
      const hasKnownFields = Object.keys(fault).every((name) => faultFields.includes(name));
      const hasEffect = Boolean(fault.delay || fault.status);
      if (!hasKnownFields || !hasEffect) {
        const message = `A fault needs a delay or a status, and can only have these fields: ${faultFields.join(', ')}.`;
        throw new HTTPException(400, { message });
      }
      faults.add(fault);
      return context.json({});
    },
  );
  control.delete('/faults', 'Removes all faults.', (context) => {
    faults.clear();
    return context.json({});
  });

  control.addSection('Network faults and time', () => [
    {
      text: 'The next ten requests to the API',
      buttons: [
        { label: 'Delay', postPath: '/faults', fixedFields: { delay: 3000, times: 10 } },
        { label: 'Fail', postPath: '/faults', fixedFields: { status: 500, times: 10 } },
        { label: 'Drop connection', postPath: '/faults', fixedFields: { status: 'drop', times: 10 } },
      ],
    },
    {
      text: `Requests that will be delayed or fail: ${faults.countRequests()}`,
      buttons: [{ label: 'Remove faults', deletePath: '/faults' }],
    },
    {
      text: `Today is ${formatPhilippineDay(clock.now())}`,
      buttons: [
        { label: 'Forward one hour', postPath: '/clock', fixedFields: { move: hourMs } },
        { label: 'Forward one day', postPath: '/clock', fixedFields: { move: dayMs } },
      ],
    },
  ]);
}
