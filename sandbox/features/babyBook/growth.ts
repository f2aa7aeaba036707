import type { Hono } from 'hono';

import { refusal } from '../../answers.ts';
import { fieldsOf } from '../../fields.ts';
import { philippineDay, philippineInstant } from '../../philippineDays.ts';
import type { Sandbox } from '../../sandbox.ts';
import { answer, childBook, newestFirst, refuse } from './ChildBook.ts';

const isMeasure = (value: unknown): value is number | undefined =>
  value === undefined || (typeof value === 'number' && value > 0);

/** Heights in metres, weights in kilograms. A parent has one entry a day. */
export function growthRoutes(api: Hono, sandbox: Sandbox) {
  const { dayIn, hasLived, named, require } = sandbox.use(childBook);

  api.get('/growthdata', (call) => answer(call, newestFirst(require(call).measurements)));
  api.get('/patient/growthdata', (call) => answer(call, newestFirst(require(call).parentMeasurements)));

  api.post('/patient/growthdata', async (call) => {
    const body = await fieldsOf(call);
    const child = require(call, body.token);
    const entryOf = (day?: string) =>
      child.parentMeasurements.find(({ date }) => day && date === philippineInstant(day));
    const [day, height, weight] = [dayIn(body.date), body.height ?? undefined, body.weight ?? undefined];
    const edited = entryOf(dayIn(body.originaldate));
    if (!day || !hasLived(child, day) || (body.originaldate && !edited)) return refuse(call);
    if (!isMeasure(height) || !isMeasure(weight) || !(height || weight)) return refuse(call);

    // An edit replaces its entry whole; anything else is laid over what that day has.
    const known = entryOf(day);
    const kept = known === edited ? undefined : known;
    const entry = { date: philippineInstant(day), height: height ?? kept?.height, weight: weight ?? kept?.weight };
    child.parentMeasurements = [entry, ...child.parentMeasurements.filter((old) => old !== edited && old !== known)];
    return answer(call, entry);
  });

  api.delete('/patient/growthdata', async (call) => {
    const body = await fieldsOf(call);
    const child = require(call, body.token);
    const day = dayIn(body.date);
    const others = child.parentMeasurements.filter(({ date }) => !day || date !== philippineInstant(day));
    if (others.length === child.parentMeasurements.length) return refuse(call);
    child.parentMeasurements = others;
    return answer(call);
  });

  sandbox.control.post(
    '/babybook/:token/measurements',
    'The doctor measures a child: `height` in metres, `weight` in kilograms, today or on a `day` as in "2026-03-01".',
    async (call) => {
      const { height, weight, day } = await fieldsOf(call);
      const date = philippineInstant(String(day ?? philippineDay(sandbox.clock.now())));
      const taken = [
        { type: 'Ht', value: Number(height), date },
        { type: 'Wt', value: Number(weight), date },
      ].filter(({ value }) => value > 0);
      if (!taken.length) throw refusal(400, 'This needs a height or a weight.');
      named(call).measurements.unshift(...taken);
      return call.json({});
    },
  );
}
