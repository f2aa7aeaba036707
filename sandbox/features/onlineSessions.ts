import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';
import { recordBook } from './records/RecordBook.ts';

type OnlineSession = { token: string; channelid: string; channelname: string; start_date: string; call_start: string };

/** Online consultations that run now. */
export function onlineSessions(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const book = sandbox.use(recordBook);
  let running: OnlineSession[] = [];

  sandbox.host('api').get('/api/sessions/accountactive', (call) => {
    const held = new Set(book.heldBy(sessions.require(call)).map(({ token }) => token));
    return call.json(running.filter(({ token }) => held.has(token)));
  });

  /** The doctor starts a consultation with the patient of this record. */
  sandbox.control.post('/sessions/:token', (call) => {
    const token = call.req.param('token');
    const start = new Date(sandbox.clock.now()).toISOString();
    const channelid = `channel${token}`;
    running.push({ token, channelid, channelname: channelid, start_date: start, call_start: start });
    return call.json({ channelid });
  });
  sandbox.control.delete('/sessions/:token', (call) => {
    running = running.filter(({ token }) => token !== call.req.param('token'));
    return call.json({});
  });
}
