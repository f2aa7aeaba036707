/*
 * Manages two separate lists for each child: measurements by the doctor and measurements by the
 * parents. Parents read both, but their requests change only their own list, while the control
 * endpoint adds to the doctor's. A day from the parents goes through `parseDay` and then
 * `dayToISO`, which gives the form that is stored, so a plain comparison finds the measurement of
 * a day.
 */
import type { Hono } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { dayToISO, formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { childStoreFeature, respondRejected, respondWithData, sortNewestFirst } from './childStore.ts';

/**
 * Accepts undefined, but no 0, negative number or numeric text such as "12.4".
 */
const isMissingOrPositive = (value: unknown): value is number | undefined =>
  value === undefined || (typeof value === 'number' && value > 0);

/**
 * Adds the endpoints for heights (in metres) and weights (in kilograms). Parents can save one measurement for each day.
 */
export function addGrowthRoutes(api: Hono, sandbox: Sandbox) {
  const { getChildFromPath, isWithinLifetime, parseDay, requireChild } = sandbox.getFeature(childStoreFeature);

  api.get('/growthdata', (context) => {
    const { measurements } = requireChild(context);
    return respondWithData(context, sortNewestFirst(measurements));
  });
  api.get('/patient/growthdata', (context) => {
    const { parentMeasurements } = requireChild(context);
    return respondWithData(context, sortNewestFirst(parentMeasurements));
  });

  api.post('/patient/growthdata', async (context) => {
    const body = await parseBody(context);
    const child = requireChild(context, body.token);
    // Finds nothing for a missing or invalid day, so callers can pass on the result of `parseDay`
    // directly.
    const findMeasurement = (day?: string) =>
      child.parentMeasurements.find(({ date }) => day && date === dayToISO(day));

    const day = parseDay(body.date);
    // Turns null into undefined, so that both mean "not entered" in the checks and the merge
    // below.
    const height = body.height ?? undefined;
    const weight = body.weight ?? undefined;
    const editedMeasurement = findMeasurement(parseDay(body.originaldate));
    if (!day || !isWithinLifetime(child, day)) return respondRejected(context);
    // An edit must name an existing measurement. Otherwise it would quietly add a new one.
    if (body.originaldate && !editedMeasurement) return respondRejected(context);
    if (!isMissingOrPositive(height) || !isMissingOrPositive(weight)) return respondRejected(context);
    if (!height && !weight) return respondRejected(context);

    // Each day has only one measurement. If there is already another one on this day, keep its height or weight unless
    // the parents have entered a new value.
    const measurementOfDay = findMeasurement(day);
    // Saving an edit on its own day gives undefined here, so a height that the parents have
    // removed isn't brought back. If they move a weight of 12 from March 1 to March 2, where a
    // height of 0.88 exists, the result is one measurement with both values.
    const otherMeasurementOfDay = measurementOfDay === editedMeasurement ? undefined : measurementOfDay;
    const newMeasurement = {
      date: dayToISO(day),
      height: height ?? otherMeasurementOfDay?.height,
      weight: weight ?? otherMeasurementOfDay?.weight,
    };
    // Drops the edited measurement and the one that was merged, so the day keeps a single entry.
    const remainingMeasurements = child.parentMeasurements.filter(
      (measurement) => measurement !== editedMeasurement && measurement !== otherMeasurementOfDay,
    );
    child.parentMeasurements = [newMeasurement, ...remainingMeasurements];
    return respondWithData(context, newMeasurement);
  });

  api.delete('/patient/growthdata', async (context) => {
    const body = await parseBody(context);
    const child = requireChild(context, body.token);
    const day = parseDay(body.date);
    // An invalid day keeps every measurement. The unchanged length then leads to a rejection, as
    // for a day without a measurement.
    const remainingMeasurements = child.parentMeasurements.filter(({ date }) => !day || date !== dayToISO(day));
    if (remainingMeasurements.length === child.parentMeasurements.length) return respondRejected(context);
    child.parentMeasurements = remainingMeasurements;
    return respondWithData(context);
  });

  sandbox.control.post(
    '/babybook/:token/measurements',
    'The doctor measures a child. Send `height` in metres or `weight` in kilograms, and optionally a `day` such as "2026-03-01".',
    async (context) => {
      const { height, weight, day } = await parseBody(context);
      // `day` is already "YYYY-MM-DD" here, unlike the days that parents send. Without it, the
      // current Philippine day counts.
      const date = dayToISO(String(day ?? formatPhilippineDay(sandbox.clock.now())));
      // A height and a weight become two separate entries. A missing value turns into NaN and an
      // empty text into 0, and the filter drops both.
      const measurements = [
        { type: 'Ht', value: Number(height), date },
        { type: 'Wt', value: Number(weight), date },
      ].filter(({ value }) => value > 0);
      if (!measurements.length) throw httpError(400, 'This needs a height or a weight.');
      getChildFromPath(context).measurements.unshift(...measurements);
      return context.json({});
    },
  );
}
