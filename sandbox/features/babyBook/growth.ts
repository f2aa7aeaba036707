import type { Hono } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { formatPhilippineDay, toInstant } from '../../philippineDays.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { childBook, newestFirst, respond, respondRefused } from './ChildBook.ts';

const isMeasure = (value: unknown): value is number | undefined =>
  value === undefined || (typeof value === 'number' && value > 0);

/** Heights in metres, weights in kilograms. A parent has one entry a day. */
export function growthRoutes(api: Hono, sandbox: Sandbox) {
  const { dayIn, hasLived, named, require } = sandbox.use(childBook);

  api.get('/growthdata', (call) => respond(call, newestFirst(require(call).measurements)));
  api.get('/patient/growthdata', (call) => respond(call, newestFirst(require(call).parentMeasurements)));

  api.post('/patient/growthdata', async (call) => {
    const body = await parseBody(call);
    const child = require(call, body.token);
    const entryOf = (day?: string) => child.parentMeasurements.find(({ date }) => day && date === toInstant(day));
    const [day, height, weight] = [dayIn(body.date), body.height ?? undefined, body.weight ?? undefined];
    const edited = entryOf(dayIn(body.originaldate));
    if (!day || !hasLived(child, day) || (body.originaldate && !edited)) return respondRefused(call);
    if (!isMeasure(height) || !isMeasure(weight) || !(height || weight)) return respondRefused(call);

    // An edit replaces its entry whole; anything else is laid over what that day has.
    const known = entryOf(day);
    const kept = known === edited ? undefined : known;
    const entry = { date: toInstant(day), height: height ?? kept?.height, weight: weight ?? kept?.weight };
    child.parentMeasurements = [entry, ...child.parentMeasurements.filter((old) => old !== edited && old !== known)];
    return respond(call, entry);
  });

  api.delete('/patient/growthdata', async (call) => {
    const body = await parseBody(call);
    const child = require(call, body.token);
    const day = dayIn(body.date);
    const others = child.parentMeasurements.filter(({ date }) => !day || date !== toInstant(day));
    if (others.length === child.parentMeasurements.length) return respondRefused(call);
    child.parentMeasurements = others;
    return respond(call);
  });

  sandbox.control.post(
    '/babybook/:token/measurements',
    'The doctor measures a child: `height` in metres, `weight` in kilograms, today or on a `day` as in "2026-03-01".',
    async (call) => {
      const { height, weight, day } = await parseBody(call);
      const date = toInstant(String(day ?? formatPhilippineDay(sandbox.clock.now())));
      const taken = [
        { type: 'Ht', value: Number(height), date },
        { type: 'Wt', value: Number(weight), date },
      ].filter(({ value }) => value > 0);
      if (!taken.length) throw httpError(400, 'This needs a height or a weight.');
      named(call).measurements.unshift(...taken);
      return call.json({});
    },
  );
}
