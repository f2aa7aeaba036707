import { toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { conversations } from '../messages/conversations.ts';
import { type Payload, realtime, type Sender } from '../realtime/realtime.ts';
import { createRecordBook, type PatientRecord } from '../records/RecordBook.ts';
import { type OnlineSession, onlineSessions } from './onlineSessions.ts';
import { videoRooms } from './videoRooms.ts';

/** How the other side behaves in a call. */
export type Conduct = {
  /** The doctor doesn't confirm. */
  absent?: boolean;
  /** The answer to the patient's request to join; 2 lets in. */
  status?: number;
  /** The video service: "twilio" or "zoom". */
  sdk?: string;
  /** Its credential for the patient, for a call by a real service; this sandbox's rooms refuse it. */
  rtcToken?: string;
};

type Call = Conduct & { patient: 'ringing' | 'declined' | 'answered' | 'left' };

export const doctorID = '100';
export const patientID = '200';

/** What a call's two sides tell each other over the live connection. */
export function signalling(sandbox: Sandbox) {
  const live = sandbox.use(realtime);
  const sessions = sandbox.use(onlineSessions);
  const rooms = sandbox.use(videoRooms);
  const chats = sandbox.use(conversations);
  const book = sandbox.use(createRecordBook);
  const calls = new Map<OnlineSession, Call>();
  const now = () => toISO(sandbox.clock.now());

  const doctorOf = (token: string) => ({ userid: doctorID, username: book.find(token)?.doctor.name });
  const patientOf = ({ patient }: PatientRecord) => ({
    userid: patientID,
    username: `${patient.firstname} ${patient.lastname}`,
  });

  /** Hears what a record's holder says of its running session; `otherwise` answers for one that is over. */
  const on = (
    event: string,
    hear: (payload: Payload, about: Sender & { record: PatientRecord; session: OnlineSession; call: Call }) => void,
    otherwise?: object,
  ) =>
    live.on(event, (payload, { record, emit }) => {
      if (!record) return;
      const session = sessions.runningFor(record.token);
      const call = session?.channelid === payload.channelid && session && calls.get(session);
      if (session && call) hear(payload, { record, emit, session, call });
      else if (otherwise) emit('status', { refId: payload.refId, ...otherwise });
    });

  on(
    'requestaccept',
    ({ refId, deviceid }, { session, call, emit }) => {
      const { status = 2 } = call;
      emit('status', { refId, status });
      if (status === 2) answer(session, call, deviceid);
    },
    { status: -3 },
  );
  on(
    'userlist',
    ({ refId }, { record, emit }) => emit('status', { refId, result: [doctorOf(record.token), patientOf(record)] }),
    { result: [] },
  );
  on('requestreject', (_, { call }) => Object.assign(call, { patient: 'declined' }));
  on('leavesession', (_, { call }) => Object.assign(call, { patient: 'left' }));
  on('sessionmessage', ({ msgtype, refId, msg, uploadid, mimetype }, { record, session }) =>
    say(session, { msgtype, refId, msg, uploadid, mimetype, sender: 'patient', ...patientOf(record) }),
  );

  rooms.watch(({ token, channelid, identity }, isIn) => {
    if (identity !== doctorID || sessions.runningFor(token)?.channelid !== channelid) return;
    live.toRecord(token, isIn ? 'userjoined' : 'userleave', { token, channelid, ...doctorOf(token) });
  });

  function answer(session: OnlineSession, call: Call, deviceid: unknown) {
    const { token, channelid, call_start } = session;
    session.call_confirm = now();
    call.patient = 'answered';
    if (call.absent) return;
    const { sdk = 'twilio', rtcToken = rooms.admit({ token, channelid, identity: patientID }) } = call;
    live.toRecord(token, 'confirmsession', { channelid, deviceid, rtcToken, sdk, call_start });
  }

  function say({ token, channelid }: OnlineSession, fields: object) {
    live.toRecord(token, 'sessionmessage', chats.add('session', channelid, { ...fields, token, channelid }));
  }

  return {
    callOf: (session: OnlineSession) => calls.get(session),

    ring(session: OnlineSession, conduct: Conduct) {
      session.call_start = now();
      calls.set(session, { ...conduct, patient: 'ringing' });
      live.toRecord(session.token, 'requeststart', session);
    },

    answerElsewhere(session: OnlineSession) {
      const call = calls.get(session);
      if (call) answer(session, call, 'another phone');
    },

    write: (session: OnlineSession, msg: string) =>
      say(session, { msgtype: 'text', msg, sender: 'doctor', ...doctorOf(session.token) }),

    end(session: OnlineSession) {
      const { token, channelid } = session;
      sessions.end(session);
      live.toRecord(token, 'endsession', { token, channelid });
      rooms.close(channelid, 'Room completed');
    },
  };
}
