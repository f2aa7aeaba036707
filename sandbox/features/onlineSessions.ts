import { refusal } from '../answers.ts';
import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';
import { recordBook } from './records/RecordBook.ts';

type OnlineSession = { token: string; channelid: string; channelname: string; start_date: string; call_start: string };

/** Online consultations that run now. */
export function onlineSessions(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const book = sandbox.use(recordBook);
  let running: OnlineSession[] = [];
  const runsFor = (token: string) => running.some((session) => session.token === token);

  sandbox.host('api').get('/api/sessions/accountactive', (call) => {
    const held = new Set(book.heldBy(sessions.require(call)).map(({ token }) => token));
    return call.json(running.filter(({ token }) => held.has(token)));
  });

  sandbox.control.post(
    '/sessions/:token',
    'The doctor starts an online consultation with the patient of this record.',
    (call) => {
      const token = call.req.param('token');
      if (!book.find(token)) throw refusal(404, 'There is no such record.');
      if (runsFor(token)) throw refusal(409, 'That consultation runs already.');
      const start = new Date(sandbox.clock.now()).toISOString();
      const channelid = `channel${token}`;
      running.push({ token, channelid, channelname: channelid, start_date: start, call_start: start });
      return call.json({ channelid });
    },
  );
  sandbox.control.delete('/sessions/:token', 'The doctor ends it.', (call) => {
    if (!runsFor(call.req.param('token'))) throw refusal(404, 'No consultation runs for that record.');
    running = running.filter(({ token }) => token !== call.req.param('token'));
    return call.json({});
  });
}
