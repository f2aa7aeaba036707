import type { Context } from 'hono';

import { SeededRandom } from '../../random.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import { specialties } from '../../samples/directory/specialties.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { responseTo } from './freeQuestions.ts';
import { questionsOn, topicOf } from './topics.ts';

type Talk = {
  accountid: string;
  concern?: { age: number; gender: number; complaint: string };
  responses?: unknown[];
  intakesummary?: string;
  informed?: string;
  feedback?: { helpful: unknown; recommendationfeedback: unknown };
};

const refused = { status: 0 };

const reasonFor = (specialty: string) =>
  `These doctors see patients for ${specialties.find(({ name }) => name === specialty)?.treats ?? 'their general well-being'}.`;

/** Plays the health assistant by key words. It is no model, and what it says is no medical advice. */
export function assistant(sandbox: Sandbox) {
  const { sessions, captcha } = sandbox.use(accounts);
  const random = new SeededRandom('assistant');
  const talks = new Map<string, Talk>();
  const routes = sandbox.host('api').basePath('/api/searchbot/session');

  routes.post('/', async (call) => {
    const { id: accountid } = sessions.require(call);
    if (!captcha.answers.take((await parseTexts(call, 'token')).token)) return call.json(refused);
    const sessionid = random.id();
    talks.set(sessionid, { accountid });
    return call.json({ status: 1, sessionid });
  });

  /** A step of the caller's own talk; one that gives nothing is refused. */
  const step = (name: string, answer: (talk: Talk, body: Record<string, unknown>) => object | undefined) =>
    routes.post(`/:id/${name}`, async (call: Context) => {
      const { id } = sessions.require(call);
      const talk = talks.get(call.req.param('id') ?? '');
      const reply = talk?.accountid === id && answer(talk, await parseBody(call));
      return call.json(reply ? { status: 1, ...reply } : refused);
    });

  step('complaint', (talk, { age, gender, complaint }) => {
    if (typeof complaint !== 'string' || !complaint.trim()) return;
    talk.concern = { age: Number(age), gender: Number(gender), complaint };
    return { questions: questionsOn(topicOf(complaint)) };
  });
  step('answers', (talk, { responses }) => {
    if (!talk.concern || !Array.isArray(responses)) return;
    const questions = questionsOn(topicOf(talk.concern.complaint));
    if (responses.length !== questions.length) return;
    talk.responses = responses;
    const [since, strength, own] = responses.map((answer) => String(answer).toLowerCase());
    const asked = questions[2]?.question.slice(0, -1);
    return {
      summary: `Your concern: ${talk.concern.complaint.replace(/[.!?]+$/, '')}. Duration: ${since}. Strength: ${strength}. ${asked}: ${own}.`,
    };
  });
  step('confirm', (talk, { summary, othernotes }) => {
    if (!talk.concern || !talk.responses) return;
    const { age, gender, complaint } = talk.concern;
    const fitting = [...(age < 18 ? ['Pediatrics'] : []), ...topicOf(complaint).specialties];
    talk.intakesummary = `${gender ? 'Female' : 'Male'}, ${age}. ${String(summary).replace(/\s+/g, ' ')} Notes: ${othernotes}`;
    return {
      recommendations: fitting.map((specialty) => ({ specialty, reason: reasonFor(specialty) })),
      intakesummary: talk.intakesummary,
    };
  });
  step('askassistant', (_talk, { userinput }) => ({ response: responseTo(String(userinput)) }));
  step('informassistant', (talk, { systeminput }) => {
    talk.informed = String(systeminput);
    return {};
  });
  step('feedback', (talk, { helpful, recommendationfeedback }) => {
    talk.feedback = { helpful, recommendationfeedback };
    return {};
  });

  sandbox.control.get('/assistant/:id', 'What the health assistant was told in one session.', (call) =>
    call.json(talks.get(call.req.param('id') ?? '') ?? {}),
  );
  const fault = (label: string, body: object) => ({
    label,
    post: '/faults',
    body: { path: '/api/searchbot/', times: 1, ...body },
  });
  sandbox.control.section('Health assistant', () => [
    {
      text: 'Concerns that it knows: chest pain, headache, stomach ache, rash, cough, sore throat, back pain, anxiety.',
      buttons: [],
    },
    {
      text: 'Later try “a cardiologist in Makati”, “in Quezon”, “tomorrow afternoon”, “accept Lingap”, “how much?”.',
      buttons: [],
    },
    {
      text: 'Its next answer',
      buttons: [fault('Takes 20 seconds', { delay: 20_000 }), fault('Fails', { status: 500 })],
    },
  ]);
}
