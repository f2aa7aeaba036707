import type { Context } from 'hono';

import type { Survey, survey } from '@/modules/feedback/schemas';

import { toISO } from '../clock.ts';
import { httpError } from '../errorResponses.ts';
import { SeededRandom } from '../random.ts';
import { parseBody } from '../requestBody.ts';
import { withKnownFields } from '../responseTypes.ts';
import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';
import { push } from './push/push.ts';
import { realtime } from './realtime/realtime.ts';

type Kind = 'vc' | 'pc' | 'medicine' | 'variro' | 'homeservice';
type Subject = Pick<Survey, 'orderid' | 'partnercode' | 'orderdate' | 'token' | 'queuedate'> & { feedbacktype: Kind };
type Answer = Record<string, unknown>;
type Held = { id: string; accountid: string; title: string; subject: Subject; opened: number };
type Answered = { response: Answer; responsedate: string };

/** What an order or an appointment tells of its survey. */
export type SurveyInfo = { surveyid: string; readonly status: number };

const statusNames = ['pending', 'answered', 'expired'];
const lifetime = 90 * 86_400_000;

const upTo = (most: number) => (value: unknown) =>
  Number.isInteger(value) && Number(value) >= 1 && Number(value) <= most;
const ticks = (most: number) => (value: unknown) => Array.isArray(value) && value.every(upTo(most));
const words = (value: unknown) => typeof value === 'string';
const stars = upTo(5);

const order = { orderrating: stars, orderimprove: ticks(4), orderopenfeedback: words };
const visit = {
  consultexperience: stars,
  describedoctor: ticks(5),
  consultopenfeedback: words,
  consultimprove: ticks(7),
  consultimproveothers: words,
};
const missed = {
  consultationincompletereason: upTo(3),
  consultincompleteimprove: ticks(3),
  consultincompleteimproveopenfeedback: words,
  notattend: ticks(4),
  notattendopenfeedback: words,
};
const formats: Record<Kind, Record<string, (value: unknown) => boolean>[]> = {
  vc: [{ ...visit, callquality: stars }, missed],
  pc: [visit, missed],
  medicine: [order],
  variro: [order],
  homeservice: [order],
};

const fits = (kind: Kind, answer: Answer) =>
  formats[kind].some((format) => Object.keys({ ...format, ...answer }).every((key) => format[key]?.(answer[key])));

/** The question that follows a finished consultation or a delivered order. It can be answered once. */
export function surveys(sandbox: Sandbox) {
  const { book, sessions } = sandbox.use(accounts);
  const { send } = sandbox.use(push);
  const { toAccount } = sandbox.use(realtime);
  const random = new SeededRandom('surveys');
  const all = new Map<string, Held & Partial<Answered>>();
  const now = () => sandbox.clock.now();

  const statusOf = ({ response, opened }: Held & Partial<Answered>) =>
    response ? 1 : now() - opened < lifetime ? 0 : 2;
  const shown = (held: Held & Partial<Answered>) => ({
    ...withKnownFields<typeof survey>()({
      ...held.subject,
      status: statusOf(held),
      creationdate: toISO(held.opened),
    }),
    responsedate: held.responsedate ?? null,
    response: held.response ?? null,
  });
  const ownIn = (call: Context) => {
    const { id } = sessions.require(call);
    const held = all.get(call.req.param('id') ?? '');
    return held?.accountid === id ? held : undefined;
  };
  const notify = ({ id, accountid, title }: Held) => {
    const notification = { title, body: 'How was it? Rate your experience.' };
    send({ notification, data: { surveyid: id } }, [...(book.find(accountid)?.devices ?? [])]);
  };

  const api = sandbox.host('api').basePath('/api/survey');
  api.get('/:id', (call) => {
    const held = ownIn(call);
    return call.json(held ? { result: 1, survey: shown(held) } : { result: -1 });
  });
  api.post('/:id', async (call) => {
    const held = ownIn(call);
    const response = await parseBody(call);
    if (!held) return call.json({ result: -1 });
    if (statusOf(held) !== 0 || !fits(held.subject.feedbacktype, response)) return call.json({ result: -9 });
    Object.assign(held, { response, responsedate: toISO(now()) });
    return call.json({ result: 1, surveyid: held.id });
  });

  const { control } = sandbox;
  const heldIn = (call: Context) => {
    const held = all.get(call.req.param('id') ?? '');
    if (!held) throw httpError(404, 'There is no such survey.');
    return held;
  };
  control.get('/surveys/:id', 'Shows a survey with its answers.', (call) => call.json(shown(heldIn(call))));
  control.post('/surveys/:id/notify', 'Sends the notification of a survey once more.', (call) => {
    notify(heldIn(call));
    return call.json({});
  });
  control.post('/surveys/:id/expire', 'Nobody can answer a survey any more.', (call) => {
    const held = heldIn(call);
    held.opened = now() - lifetime;
    return call.json(shown(held));
  });
  control.section('Surveys', ({ account }) =>
    [...all.values()]
      .filter(({ accountid }) => accountid === account.id)
      .map((held) => ({
        text: `${held.title}: ${statusNames[statusOf(held)]} ${JSON.stringify(held.response) ?? ''}`.trim(),
        buttons: [
          { label: 'Notify', post: `/surveys/${held.id}/notify` },
          {
            label: 'Open its link',
            post: '/push/link',
            body: { address: `${sandbox.origin('site')}/?surveyid=${held.id}` },
          },
          ...(statusOf(held) === 0 ? [{ label: 'Let it expire', post: `/surveys/${held.id}/expire` }] : []),
        ],
      })),
  );

  return {
    open(accountid: string, title: string, subject: Subject, opened = now()): SurveyInfo {
      const held = { id: random.id(), accountid, title, subject, opened };
      all.set(held.id, held);
      notify(held);
      const { partnercode, response, responsedate, ...told } = shown(held);
      toAccount(accountid, subject.orderid ? 'new-order-survey' : 'new-survey', { _id: held.id, ...told });
      return {
        surveyid: held.id,
        get status() {
          return statusOf(held);
        },
      };
    },
  };
}
