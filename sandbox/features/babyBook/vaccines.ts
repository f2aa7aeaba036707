import { readFile } from 'node:fs/promises';
import type { Hono } from 'hono';

import { toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { dayToISO, formatPhilippineDay } from '../../philippineDays.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { childStoreFeature, respondRejected, respondWithData, sortNewestFirst } from './childStore.ts';
import { vaccineSchedule } from './schedule.ts';

const doseStatuses = { notTaken: 0, taken: 1, skipped: 2 } as const;

export function addVaccineRoutes(api: Hono, sandbox: Sandbox) {
  const { getChildFromPath, isWithinLifetime, parseDay, requireChild } = sandbox.getFeature(childStoreFeature);
  const { clock } = sandbox;

  sandbox.host('site').get('/immunization-calendar.pdf', async (context) => {
    const content = await readFile(new URL('../../samples/calendar.pdf', import.meta.url));
    return context.body(new Uint8Array(content), 200, { 'Content-Type': 'application/pdf' });
  });

  api.get('/immunizations/reference', (context) => {
    sandbox.getFeature(accountFeature).sessions.requireAccount(context);
    return respondWithData(context, vaccineSchedule);
  });
  api.get('/immunizations', (context) => {
    const doses = sortNewestFirst(requireChild(context).doses);
    const limit = Number(context.req.query('limit')) || undefined;
    return respondWithData(context, doses.slice(0, limit));
  });
  api.get('/immunizations/upcoming', (context) => {
    const today = dayToISO(formatPhilippineDay(clock.now()));
    const upcomingDoses = requireChild(context).upcomingDoses.filter(({ scheduledate }) => scheduledate >= today);
    upcomingDoses.sort((a, b) => a.scheduledate.localeCompare(b.scheduledate));
    return respondWithData(context, upcomingDoses);
  });
  api.get('/patient/immunizations', (context) => {
    const { parentDoses } = requireChild(context);
    return respondWithData(context, sortNewestFirst(parentDoses));
  });

  api.post('/patient/immunization', async (context) => {
    const body = await parseBody(context);
    const child = requireChild(context, body.token);
    const scheduledDose = vaccineSchedule.find(
      ({ data, doseno, type }) => data.id === body.immunizationid && doseno === body.doseno && type === body.type,
    );
    const status = Object.values(doseStatuses).find((doseStatus) => doseStatus === body.status);
    const day = parseDay(body.dateadministered);
    if (!scheduledDose || status === undefined || !day) return respondRejected(context);
    if (status === doseStatuses.taken && !isWithinLifetime(child, day)) return respondRejected(context);

    const { data: vaccine, doseno, type } = scheduledDose;
    const newDose = {
      immunizationid: vaccine.id,
      doseno,
      type,
      status,
      dateadministered: dayToISO(day),
      date: toISO(clock.now()),
    };
    const otherDoses = child.parentDoses.filter(
      (dose) => dose.immunizationid !== vaccine.id || dose.doseno !== doseno || dose.type !== type,
    );
    child.parentDoses = [newDose, ...otherDoses];
    return respondWithData(context, newDose);
  });

  sandbox.control.post(
    '/babybook/:token/doses',
    'The doctor gives a `vaccine` such as "PCV", today or on a `day`. If the day is in the future, the dose is scheduled.',
    async (context) => {
      const child = getChildFromPath(context);
      const today = formatPhilippineDay(clock.now());
      const { vaccine: abbreviation, day } = await parseTexts(context, 'vaccine', 'day');
      const scheduledDose = vaccineSchedule.find(({ data }) => data.abbreviation === abbreviation);
      if (!scheduledDose) throw httpError(400, 'The schedule has no such vaccine.');
      const date = dayToISO(day || today);
      if (day > today) child.upcomingDoses.push({ abbreviation, scheduledate: date });
      else child.doses.push({ ...scheduledDose.data, date });
      return context.json({});
    },
  );
}
