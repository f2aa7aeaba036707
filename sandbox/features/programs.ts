import { readFileSync } from 'node:fs';
import type { Context } from 'hono';

import { parseBody, parseChanges, parseTexts } from '../requestBody.ts';
import type { Sandbox } from '../sandbox.ts';
import { createSettings } from '../settings.ts';
import { accounts } from './accounts/accounts.ts';
import { profiles } from './profiles.ts';

const question = (question_number: number, question_type: string, text: string, ...answers: string[]) => ({
  question_number,
  question_type,
  question: text,
  choices: answers.map((answer, place) => ({ answer_number: place + 1, answer })),
});

const sensorQuestionnaire = {
  _id: '649261b0c2dbf22e284a0347',
  session_id: 'sensor-sign-up',
  questions: [
    question(1, 'radio', 'Which type of diabetes do you have?', 'Type 1', 'Type 2', 'Gestational', 'Not sure'),
    question(
      2,
      'radio',
      'How is it treated?',
      'With insulin injections',
      'With tablets',
      'With diet and exercise alone',
    ),
    question(3, 'number_text', 'How many times a week do you measure your blood sugar?', 'Times a week'),
    question(4, 'free_text', 'Who is your doctor?', 'Name'),
  ],
};

/** The sensor programme's questionnaire, and the coaching programme Quorvela. */
export function programs(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { profileOf } = sandbox.use(profiles);
  const subscribed = new Map<string, object>();
  const members = new Map<string, unknown>();
  const issues: { accountid: string; remarks: string }[] = [];
  let isOpen = true;

  const api = sandbox.host('api').basePath('/api');
  api.get('/vxcampaignquestion/:id', (call) => {
    sessions.require(call);
    return call.json(call.req.param('id') === sensorQuestionnaire._id ? { data: sensorQuestionnaire } : {});
  });
  api.post('/vxcampaignquestion/answer', async (call) => {
    sessions.require(call);
    return call.json(call.req.header('token') ? { data: await parseBody(call) } : {});
  });

  const hasSubscribed = (call: Context) => subscribed.has(sessions.require(call).id);
  api.get('/programs/prereg', (call) => call.json({ result: 1, programs: hasSubscribed(call) ? ['quorvela'] : [] }));
  api.get('/programs/prereg/quorvela', (call) => call.json({ result: hasSubscribed(call) ? 1 : -1 }));
  api.post('/programs/prereg', async (call) => {
    if (hasSubscribed(call)) return call.json({ result: -1 });
    const body = await parseBody(call);
    if (body.programcode !== 'quorvela') return call.json({ result: 0 });
    subscribed.set(sessions.require(call).id, body);
    return call.json({ result: 1 });
  });

  api.post('/programs/quorvela/reportissue', async (call) => {
    const { id: accountid } = sessions.require(call);
    const { remarks } = await parseTexts(call, 'remarks');
    if (remarks) issues.push({ accountid, remarks });
    return call.json({ result: remarks ? 1 : 0 });
  });

  const welcome = () => ({ result: 1, response: { redirect_url: `${sandbox.origin('site')}/quorvela` } });
  api.get('/programs/quorvela/:profile', (call) => {
    const profile = profileOf(call);
    if (!profile) return call.json({ result: 0 });
    if (!isOpen) return call.json({ result: -3 });
    return call.json(members.has(profile.profileid) ? welcome() : { result: -1 });
  });
  api.post('/programs/quorvela/:profile', async (call) => {
    const profile = profileOf(call);
    const { registrationcode, profilingdata } = await parseBody(call);
    if (!profile) return call.json({ result: 0 });
    if (!isOpen) return call.json({ result: -3 });
    if (!createSettings(sandbox).accessCodes.split(',').includes(String(registrationcode)))
      return call.json({ result: -2 });
    members.set(profile.profileid, profilingdata);
    return call.json(welcome());
  });

  sandbox.host('files').get('/quorvela/:name{Quorvela_(TC|Privacy)\\.pdf}', (call) =>
    call.body(readFileSync(new URL('../samples/guide.pdf', import.meta.url)), 200, {
      'content-type': 'application/pdf',
    }),
  );

  sandbox.control.get(
    '/quorvela',
    'Who has pre-registered to Quorvela, who has joined, and the reported issues.',
    (call) => call.json({ subscribed: Object.fromEntries(subscribed), members: Object.fromEntries(members), issues }),
  );
  sandbox.control.post('/quorvela', 'Opens or closes Quorvela to the public: `{ "open": false }`.', async (call) => {
    isOpen = Boolean((await parseChanges(call, ['open'])).open);
    return call.json({});
  });
  sandbox.control.section('Quorvela', () => [
    {
      text: `The programme is ${isOpen ? 'open' : 'closed'}. Access codes: ${createSettings(sandbox).accessCodes}.`,
      buttons: [{ label: isOpen ? 'Close' : 'Open', post: '/quorvela', body: { open: !isOpen } }],
    },
  ]);
}
