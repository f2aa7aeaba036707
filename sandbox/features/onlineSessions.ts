/*
 * Online consultations are kept in two lists, one for those that run and one for those that have
 * ended. The control endpoints start and end them by the token of a patient record, and the API
 * routes list them for an account or for a single record. Both lists also feed the record's
 * conversations, where each session appears with counts of its messages. A record has at most one
 * running session, which the start endpoint ensures.
 */
import { refusal } from '../answers.ts';
import type { Sandbox } from '../sandbox.ts';
import { accounts } from './accounts/accounts.ts';
import { conversations } from './messages/conversations.ts';
import { recordBook } from './records/RecordBook.ts';
import { records } from './records/records.ts';
import { samplePatients } from './samplePatients/samplePatients.ts';

type OnlineSession = { token: string; channelid: string; channelname: string; start_date: string; call_start: string };
type EndedSession = OnlineSession & { end_date: string; session_duration: number };

/** Online consultations: those that run now, and those that have ended. */
export function onlineSessions(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const book = sandbox.use(recordBook);
  // This is reassigned when a session ends, so read the variable afresh each time; a saved
  // reference would go on listing the ended session.
  let running: OnlineSession[] = [];
  const ended: EndedSession[] = [];
  // This only files the ended copy; the caller has to take the session out of the running ones.
  // The duration is in milliseconds: the sample below lasts 1112000, which is 18 minutes and 32
  // seconds.
  const end = (session: OnlineSession, at: number) =>
    ended.push({
      ...session,
      end_date: new Date(at).toISOString(),
      session_duration: at - Date.parse(session.start_date),
    });
  const runsFor = (token: string) => running.some((session) => session.token === token);

  const chats = sandbox.use(conversations);
  const counted = <Session extends OnlineSession>(session: Session) => {
    const said = chats.of('session', session.channelid);
    return { ...session, messagestats: { total: said.length, files: said.filter(({ uploadid }) => uploadid).length } };
  };
  // The lists are read inside the callback, so sessions started or ended later are seen too.
  chats.include((token) =>
    [...ended, ...running]
      .filter((session) => session.token === token)
      .map((session) => ({ ...counted(session), msgtype: 'session', date: session.start_date })),
  );

  sandbox.host('api').get('/api/sessions/accountactive', (call) => {
    // An account may hold several records, so its tokens are gathered in a set and the running
    // sessions matched against that.
    const held = new Set(book.heldBy(sessions.require(call)).map(({ token }) => token));
    return call.json(running.filter(({ token }) => held.has(token)));
  });

  sandbox.host('api').get('/api/sessions/all', (call) => {
    const { token } = sandbox.use(records).require(call);
    return call.json([...ended, ...running].filter((session) => session.token === token));
  });

  // The sample began 30 days ago and goes straight to the ended ones, without ever having been in
  // the running list.
  sandbox.use(samplePatients).fill(({ own: { token } }) => {
    const began = sandbox.clock.now() - 30 * 86_400_000;
    const start = new Date(began).toISOString();
    const session = {
      token,
      channelid: `past${token}`,
      channelname: 'Online Consultation',
      start_date: start,
      call_start: start,
    };
    end(session, began + 1_112_000);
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
    // Sessions are filed as ended before the filter below drops them; the other way round there
    // would be nothing left to file.
    for (const session of running) if (session.token === call.req.param('token')) end(session, sandbox.clock.now());
    running = running.filter(({ token }) => token !== call.req.param('token'));
    return call.json({});
  });
}
