import { HTTPException } from 'hono/http-exception';

import type { Fault } from '../controlTypes.ts';
import { fieldsOf } from '../fields.ts';
import type { Sandbox } from '../sandbox.ts';

const faultFields = ['delay', 'status', 'host', 'path', 'method', 'body', 'times'];

/** The handles that belong to no feature: the clock, the calls that came in, and slow, refused or failed calls. */
export function control({ control, clock, faults, calls }: Sandbox) {
  control.get('/clock', (call) => call.json({ now: clock.now() }));
  control.post('/clock', async (call) => {
    const { move = 0, set } = await call.req.json<{ move?: number; set?: string }>();
    const instant = set === undefined ? clock.now() : Date.parse(set);
    if (!Number.isFinite(instant + move)) throw new HTTPException(400, { message: 'That is no time.' });
    clock.set(instant + move);
    return call.json({ now: clock.now() });
  });

  control.get('/calls', (call) => call.json(calls.to(call.req.query('path') ?? '')));
  control.delete('/calls', (call) => {
    calls.clear();
    return call.json({});
  });

  control.post('/faults', async (call) => {
    const fault: Fault = await fieldsOf(call);
    const known = Object.keys(fault).every((name) => faultFields.includes(name));
    if (!known || !(fault.delay || fault.status)) {
      const message = `A fault needs a delay or a status, and knows only these fields: ${faultFields.join(', ')}.`;
      throw new HTTPException(400, { message });
    }
    faults.add(fault);
    return call.json({});
  });
  control.delete('/faults', (call) => {
    faults.clear();
    return call.json({});
  });
}
