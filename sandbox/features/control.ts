import type { Sandbox } from '../sandbox.ts';

/** The handles that belong to no feature: the clock, and slow, refused or failed calls. */
export function control({ control, clock, faults }: Sandbox) {
  control.post('/clock', async (call) => {
    const { move, set } = await call.req.json<{ move?: number; set?: string }>();
    if (set) clock.set(Date.parse(set));
    if (move) clock.move(move);
    return call.json({ now: clock.now() });
  });
  control.post('/faults', async (call) => {
    faults.add(await call.req.json());
    return call.json({});
  });
  control.delete('/faults', (call) => {
    faults.clear();
    return call.json({});
  });
}
