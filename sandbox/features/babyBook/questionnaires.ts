import type { Context } from 'hono';

import type { HealthResponse } from '@/modules/healthRecords/healthUpdate/schemas';

import { toISO } from '../../clock.ts';
import { addToDay, formatPhilippineDay } from '../../philippineDays.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { appointments } from '../appointments/appointments.ts';
import { conversations } from '../messages/conversations.ts';
import type { PatientRecord } from '../records/RecordBook.ts';
import { childBook, respond, respondRefused } from './ChildBook.ts';
import { ageGroups, createHealthForm, fits } from './healthForms.ts';

const lifetime = 14 * 86_400_000;

function monthsOld(birthdate: string, day: string): number {
  let months = 0;
  while (addToDay(birthdate, months + 1) <= day) months += 1;
  return months;
}

/** The questions that a doctor sends before a visit, and the parent's answers. */
export function questionnaires(sandbox: Sandbox) {
  const { named, require } = sandbox.use(childBook);
  const { clock } = sandbox;
  const random = new SeededRandom('questionnaires');
  /** The newest first. */
  const responses: HealthResponse[] = [];
  const now = () => toISO(clock.now());

  function send({ token, patient }: PatientRecord, details: Partial<HealthResponse> = {}, at = clock.now()) {
    const months = monthsOld(patient.birthdate, formatPhilippineDay(at));
    const datecreated = toISO(at);
    const response: HealthResponse = {
      responseid: random.id(),
      token,
      status: 'created',
      version: 2,
      agegroup: months < 12 ? 'infant' : months < 36 ? 'toddler' : 'early-childhood',
      months,
      datecreated,
      dateupdated: datecreated,
      expirydate: toISO(at + lifetime),
      answers: {},
      ...details,
    };
    responses.unshift(response);
    const msg = { token, responseid: response.responseid };
    sandbox.use(conversations).add('record', token, { msgtype: 'baby-book-health-update', msg, from: 1, token }, at);
    return response;
  }

  const own = (call: Context, field: 'responseid' | 'pqeid', wanted?: string) => {
    sandbox.use(accounts).sessions.require(call);
    const response = responses.find((known) => wanted && known[field] === wanted);
    if (response) require(call, response.token);
    return response;
  };
  const stillOpen = (call: Context) => {
    const response = own(call, 'responseid', call.req.param('id'));
    return response?.status !== 'completed' && (response?.expirydate ?? '') > now() ? response : undefined;
  };

  const api = sandbox.host('api').basePath('/api/babybook/healthupdate');
  api.get('/form', (call) => {
    sandbox.use(accounts).sessions.require(call);
    const { version = '1', agegroup = 'infant' } = call.req.query();
    const exists = ['1', '2'].includes(version) && ageGroups.includes(agegroup);
    return exists ? respond(call, createHealthForm(Number(version), agegroup)) : respondRefused(call);
  });
  api.get('/response/latest', (call) => {
    const { record } = require(call);
    return respond(
      call,
      responses.find(({ token }) => token === record.token),
    );
  });
  api.get('/response/pqe', (call) => respond(call, own(call, 'pqeid', call.req.query('pqeid'))));
  api.get('/response/:id', (call) => {
    const response = own(call, 'responseid', call.req.param('id'));
    return response ? respond(call, response) : respondRefused(call);
  });
  api.post('/response/:id/submit', async (call) => {
    const response = stillOpen(call);
    const { answers } = await parseBody(call);
    if (!response || !answers || typeof answers !== 'object') return respondRefused(call);
    const { questions } = createHealthForm(response.version, response.agegroup);
    if (!Object.entries(answers).every(([id, sent]) => fits(questions?.[id], sent?.answer)))
      return respondRefused(call);
    const given = Object.entries(answers).map(([id, { answer, extradata }]) => [
      id,
      { answer_value: answer, extra_data: extradata },
    ]);
    const merged = { ...response.answers, ...Object.fromEntries(given) };
    Object.assign(response, { status: 'draft', dateupdated: now(), answers: merged });
    return respond(call, { status: response.status });
  });
  api.post('/response/:id/complete', (call) => {
    const response = stillOpen(call);
    if (!response) return respondRefused(call);
    Object.assign(response, { status: 'completed', dateupdated: now() });
    return respond(call, { status: response.status });
  });

  sandbox.control.post(
    '/babybook/:token/questionnaire',
    'The doctor sends questions for the child’s next appointment; any field can be given, such as `version` or `status`.',
    async (call) => {
      const { record } = named(call);
      const bookings = sandbox.use(appointments).book.ofRecord(record);
      const next = bookings.find(({ status }) => status === 'Queued');
      const { version = 2, ...details } = await parseBody(call);
      return call.json(send(record, { pqeid: next && `queue-${next.id}`, version: Number(version), ...details }));
    },
  );
  sandbox.control.get('/babybook/:token/questionnaires', 'Lists a child’s questionnaires, the newest first.', (call) =>
    call.json(responses.filter(({ token }) => token === call.req.param('token'))),
  );

  return { send };
}
