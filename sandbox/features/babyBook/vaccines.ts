import { readFile } from 'node:fs/promises';
import type { Hono } from 'hono';

import { toISO } from '../../clock.ts';
import { httpError } from '../../errorResponses.ts';
import { formatPhilippineDay, toInstant } from '../../philippineDays.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { childBook, newestFirst, respond, respondRefused } from './ChildBook.ts';
import { schedule } from './schedule.ts';

export function vaccineRoutes(api: Hono, sandbox: Sandbox) {
  const { dayIn, hasLived, named, require } = sandbox.use(childBook);
  const { clock } = sandbox;

  sandbox.host('site').get('/immunization-calendar.pdf', async (call) => {
    const content = await readFile(new URL('../../samples/calendar.pdf', import.meta.url));
    return call.body(new Uint8Array(content), 200, { 'Content-Type': 'application/pdf' });
  });

  api.get('/immunizations/reference', (call) => {
    sandbox.use(accounts).sessions.require(call);
    return respond(call, schedule);
  });
  api.get('/immunizations', (call) =>
    respond(call, newestFirst(require(call).doses).slice(0, Number(call.req.query('limit')) || undefined)),
  );
  api.get('/immunizations/upcoming', (call) => {
    const today = toInstant(formatPhilippineDay(clock.now()));
    const ahead = require(call).upcomingDoses.filter(({ scheduledate }) => scheduledate >= today);
    return respond(
      call,
      ahead.sort((a, b) => a.scheduledate.localeCompare(b.scheduledate)),
    );
  });
  api.get('/patient/immunizations', (call) => respond(call, newestFirst(require(call).parentDoses)));

  api.post('/patient/immunization', async (call) => {
    const body = await parseBody(call);
    const child = require(call, body.token);
    const dose = schedule.find(
      ({ data, doseno, type }) => data.id === body.immunizationid && doseno === body.doseno && type === body.type,
    );
    const status = ([0, 1, 2] as const).find((known) => known === body.status);
    const day = dayIn(body.dateadministered);
    if (!dose || status === undefined || !day || (status === 1 && !hasLived(child, day))) return respondRefused(call);

    const { data, doseno, type } = dose;
    const dates = { dateadministered: toInstant(day), date: toISO(clock.now()) };
    const mark = { immunizationid: data.id, doseno, type, status, ...dates };
    const others = child.parentDoses.filter(
      (old) => old.immunizationid !== data.id || old.doseno !== doseno || old.type !== type,
    );
    child.parentDoses = [mark, ...others];
    return respond(call, mark);
  });

  sandbox.control.post(
    '/babybook/:token/doses',
    'The doctor gives a `vaccine`, as in "PCV", today or on a `day`; on a day still ahead it is booked.',
    async (call) => {
      const child = named(call);
      const today = formatPhilippineDay(clock.now());
      const { vaccine, day } = await parseTexts(call, 'vaccine', 'day');
      const dose = schedule.find(({ data }) => data.abbreviation === vaccine);
      if (!dose) throw httpError(400, 'The schedule has no such vaccine.');
      const date = toInstant(day || today);
      if (day > today) child.upcomingDoses.push({ abbreviation: vaccine, scheduledate: date });
      else child.doses.push({ ...dose.data, date });
      return call.json({});
    },
  );
}
