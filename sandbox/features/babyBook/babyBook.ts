import { toISO } from '../../clock.ts';
import type { Row } from '../../control/Control.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { push } from '../push/push.ts';
import { createRecordBook } from '../records/RecordBook.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';
import { type Child, childBook, emptyHistory, respond, respondRefused } from './ChildBook.ts';
import { growthRoutes } from './growth.ts';
import { questionnaires } from './questionnaires.ts';
import { addSamples } from './samples.ts';
import { vaccineRoutes } from './vaccines.ts';
import { visitRoutes } from './visits.ts';

/** The age group that the ids of its milestones begin with. */
const groupOf = (months: number) => (months < 36 ? `_${months}mo` : `_${months / 12}y`);

/** The health records of small children, which doctor and parent keep together. */
export function babyBook(sandbox: Sandbox) {
  const { named, of, require } = sandbox.use(childBook);
  const { book, sessions } = sandbox.use(accounts);
  const { control, clock } = sandbox;
  const api = sandbox.host('api').basePath('/api/babybook');
  /** Requests for data, and feedback. */
  const heard: Record<string, unknown>[] = [];

  for (const routes of [growthRoutes, vaccineRoutes, visitRoutes]) routes(api, sandbox);
  sandbox.use(questionnaires);
  sandbox.use(samplePatients).fill((family) => addSamples(sandbox, family));

  api.get('/tokens', (call) => {
    const held = sandbox.use(createRecordBook).heldBy(sessions.require(call));
    return respond(
      call,
      held.filter((record) => of(record).admitted).map(({ token }) => token),
    );
  });

  const milestonesOf = ({ milestones }: Child, group: string) =>
    Object.entries(milestones).filter(([id]) => id.startsWith(group));
  const answerWith = (milestones: [id: string, value: unknown][]) => ({
    result: 1,
    milestones: { milestones: Object.fromEntries(milestones) },
  });
  // A reading gives the numbers alone, a save gives records: the app has to take both.
  api.get('/milestones/:months', (call) => {
    const milestones = milestonesOf(require(call), groupOf(Number(call.req.param('months'))));
    return call.json(answerWith(milestones.map(([id, { value }]) => [id, value])));
  });
  api.post('/milestones/:months', async (call) => {
    const { token, milestones } = await parseBody(call);
    const child = require(call, token);
    const group = groupOf(Number(call.req.param('months')));
    const given = Object.entries<unknown>({ ...(milestones as object) });
    if (given.some(([id, value]) => !id.startsWith(group) || (value !== 0 && value !== 1))) return respondRefused(call);
    for (const [id, value] of given) child.milestones[id] = { value: Number(value) };
    return call.json(answerWith(milestonesOf(child, group)));
  });

  api.post('/patient/requestdata', async (call) => {
    const { token, type } = await parseBody(call);
    require(call, token);
    if (type !== 'vital' && type !== 'immunization') return respondRefused(call);
    heard.push({ token, type });
    return respond(call, { type, daterequested: toISO(clock.now()) });
  });
  api.post('/feedback', async (call) => {
    const feedback = await parseBody(call);
    require(call, feedback.token);
    if (typeof feedback.rating !== 'number' || !feedback.mentionedToDoctor) return respondRefused(call);
    heard.push(feedback);
    return respond(call);
  });

  control.get('/babybook/:token', 'Tells a child’s record, and under `heard` its requests and feedback.', (call) => {
    const { record, ...child } = named(call);
    return call.json({ ...child, heard: heard.filter(({ token }) => token === record.token) });
  });
  control.post('/babybook/:token/admitted', 'Gives a record a baby book; `admitted: false` takes it.', async (call) => {
    named(call).admitted = (await parseBody(call)).admitted !== false;
    return call.json({});
  });
  control.post('/babybook/:token/clear', 'Empties a child’s measurements, doses, visits and milestones.', (call) => {
    Object.assign(named(call), emptyHistory());
    return call.json({});
  });
  control.post('/babybook/:token/notify', 'Tells the parents of a visit’s summary or a `milestone`.', async (call) => {
    const { token, holders, patient } = named(call).record;
    const [type, body] = (await parseBody(call)).milestone
      ? ['babybook-newmilestone', 'There are new milestones to look out for.']
      : ['babybook-visitsummary', 'The summary of the visit is ready.'];
    const devices = [...holders].flatMap((id) => [...(book.find(id)?.devices ?? [])]);
    const notification = { title: `${patient.firstname}’s Baby Book`, body };
    sandbox.use(push).send({ notification, data: { type, token } }, devices);
    return call.json({});
  });

  control.section('Baby books', ({ babies }) =>
    babies.map((record): Row => {
      const path = `/babybook/${record.token}`;
      const { admitted } = of(record);
      return {
        text: `${record.patient.firstname}, born ${record.patient.birthdate}, at Dr. ${record.doctor.name}`,
        buttons: [
          { label: 'Measure', post: `${path}/measurements`, fields: { height: '0.88', weight: '12.4' } },
          { label: 'Vaccinate', post: `${path}/doses`, fields: { vaccine: 'PCV', day: '' } },
          { label: 'Send questions', post: `${path}/questionnaire`, fields: { version: 2 } },
          {
            label: 'Send a preschooler’s questions',
            post: `${path}/questionnaire`,
            body: { agegroup: 'early-childhood' },
          },
          { label: 'Tell of a summary', post: `${path}/notify` },
          { label: 'Tell of milestones', post: `${path}/notify`, body: { milestone: true } },
          { label: 'Empty the record', post: `${path}/clear` },
          { label: admitted ? 'Take the book' : 'Admit', post: `${path}/admitted`, body: { admitted: !admitted } },
        ],
      };
    }),
  );
}
