import { dayMs, toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { chatStoreFeature } from '../messages/chatStore.ts';
import { recordStoreFeature } from '../records/RecordStore.ts';
import { recordFeature } from '../records/records.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';

/** An online consultation. The doctor can call the patient several times during the same consultation. */
export type OnlineSession = {
  /** The token of the patient record. */
  token: string;
  /** The id of the call's video room and chat. */
  channelid: string;
  channelname: string;
  start_date: string;
  /** The time of the doctor's last call. */
  call_start: string;
  /** When the patient last accepted a call. */
  call_confirm?: string;
  /** Missing while the consultation is running. */
  end_date?: string;
  session_duration?: number;
};

/** Stores all online consultations, and adds the endpoints with which the app reads them. */
export function onlineSessionFeature(sandbox: Sandbox) {
  const { sessions: accountSessions } = sandbox.getFeature(accountFeature);
  const { requireRecord } = sandbox.getFeature(recordFeature);
  const recordStore = sandbox.getFeature(recordStoreFeature);
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const allSessions: OnlineSession[] = [];

  const findRunningSession = (recordToken: string) =>
    allSessions.find((session) => session.token === recordToken && !session.end_date);

  function startSession(
    recordToken: string,
    channelid = `channel${allSessions.length}${recordToken}`,
    startTime = sandbox.clock.now(),
  ) {
    const start_date = toISO(startTime);
    const newSession: OnlineSession = {
      token: recordToken,
      channelid,
      channelname: 'Online Consultation',
      start_date,
      call_start: start_date,
    };
    allSessions.push(newSession);
    return newSession;
  }
  function endSession(session: OnlineSession, endTime = sandbox.clock.now()) {
    session.end_date = toISO(endTime);
    session.session_duration = endTime - Date.parse(session.start_date);
  }
  /**
   * Returns the online consultations of a patient record. `messagestats` contains the number of messages and of files
   * in the chat of a consultation.
   */
  const getSessionsWithStats = (recordToken: string) => {
    const sessionsOfRecord = allSessions.filter((session) => session.token === recordToken);
    return sessionsOfRecord.map((session) => {
      const messages = chatStore.getMessages('session', session.channelid);
      const fileMessages = messages.filter(({ msgtype }) => msgtype === 'file');
      return { ...session, messagestats: { total: messages.length, files: fileMessages.length } };
    });
  };

  chatStore.addMessageSource((recordToken) =>
    getSessionsWithStats(recordToken).map((session) => ({
      ...session,
      msgtype: 'session',
      date: session.start_date,
    })),
  );

  const api = sandbox.host('api').basePath('/api/sessions');
  api.get('/active', (context) => {
    const { token } = requireRecord(context);
    return context.json(findRunningSession(token) ?? {});
  });
  api.get('/all', (context) => context.json(getSessionsWithStats(requireRecord(context).token)));
  api.get('/accountactive', (context) => {
    const patientRecords = recordStore.findClaimedBy(accountSessions.requireAccount(context));
    const runningSessions = patientRecords.flatMap(({ token }) => findRunningSession(token) ?? []);
    return context.json(runningSessions);
  });

  sandbox.getFeature(samplePatientFeature).forEachFamily(({ own: { token } }) => {
    const startTime = sandbox.clock.now() - 30 * dayMs;
    const durationMs = 1_112_000;
    const pastSession = startSession(token, `past${token}`, startTime);
    endSession(pastSession, startTime + durationMs);
  });

  return { findRunningSession, startSession, endSession };
}
