import { toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { conversations } from '../messages/conversations.ts';
import { createRecordBook } from '../records/RecordBook.ts';
import { records } from '../records/records.ts';
import { samplePatients } from '../samplePatients/samplePatients.ts';

export type OnlineSession = {
  token: string;
  channelid: string;
  channelname: string;
  start_date: string;
  /** When the doctor last rang, and when the patient last answered. */
  call_start: string;
  call_confirm?: string;
  end_date?: string;
  session_duration?: number;
};

/** Online consultations: those that run now, and those that have ended. */
export function onlineSessions(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const { require } = sandbox.use(records);
  const book = sandbox.use(createRecordBook);
  const chats = sandbox.use(conversations);
  const all: OnlineSession[] = [];

  const runningFor = (token: string) => all.find((session) => session.token === token && !session.end_date);

  function start(token: string, channelid = `channel${all.length}${token}`, at = sandbox.clock.now()) {
    const start_date = toISO(at);
    const session: OnlineSession = {
      token,
      channelid,
      channelname: 'Online Consultation',
      start_date,
      call_start: start_date,
    };
    all.push(session);
    return session;
  }
  function end(session: OnlineSession, at = sandbox.clock.now()) {
    session.end_date = toISO(at);
    session.session_duration = at - Date.parse(session.start_date);
  }
  const of = (token: string) =>
    all
      .filter((session) => session.token === token)
      .map((session) => {
        const said = chats.of('session', session.channelid);
        const files = said.filter(({ msgtype }) => msgtype === 'file').length;
        return { ...session, messagestats: { total: said.length, files } };
      });

  chats.include((token) => of(token).map((session) => ({ ...session, msgtype: 'session', date: session.start_date })));

  const api = sandbox.host('api').basePath('/api/sessions');
  api.get('/active', (call) => call.json(runningFor(require(call).token) ?? {}));
  api.get('/all', (call) => call.json(of(require(call).token)));
  api.get('/accountactive', (call) =>
    call.json(book.heldBy(sessions.require(call)).flatMap(({ token }) => runningFor(token) ?? [])),
  );

  sandbox.use(samplePatients).fill(({ own: { token } }) => {
    const began = sandbox.clock.now() - 30 * 86_400_000;
    end(start(token, `past${token}`, began), began + 1_112_000);
  });

  return { runningFor, start, end };
}
