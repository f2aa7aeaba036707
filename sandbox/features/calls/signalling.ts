import { toISO } from '../../clock.ts';
import type { Sandbox } from '../../sandbox.ts';
import { chatStoreFeature } from '../messages/chatStore.ts';
import { type Payload, type Sender, socketFeature } from '../realtime/realtime.ts';
import { type PatientRecord, recordStoreFeature } from '../records/RecordStore.ts';
import { type OnlineSession, onlineSessionFeature } from './onlineSessions.ts';
import { videoRoomFeature } from './videoRooms.ts';

export type CallOptions = {
  /** Whether the doctor never joins the call. */
  absent?: boolean;
  /** The response when the app asks to join the call, such as 2 (the patient can join) or -3 (the call has ended). */
  status?: number;
  /** The video service: "twilio" or "zoom". */
  sdk?: string;
  /** The patient's credential for a real video service. Without it, the call uses the sandbox's own video rooms. */
  rtcToken?: string;
};

type PatientStatus = 'ringing' | 'declined' | 'answered' | 'left';
type Call = CallOptions & { patient: PatientStatus };

type CallEventContext = Sender & { record: PatientRecord; session: OnlineSession; call: Call };
type CallEventListener = (payload: Payload, eventContext: CallEventContext) => void;

/** Values of `status` in the response to a patient who asks to join a call. */
const joinStatuses = { allowed: 2, callEnded: -3 };

export const doctorID = '100';
export const patientID = '200';

const getPatientSender = ({ patient }: PatientRecord) => ({
  userid: patientID,
  username: `${patient.firstname} ${patient.lastname}`,
});

/**
 * Handles the socket events of video calls: the doctor calls, the patient answers or declines, and both write messages.
 */
export function callSignallingFeature(sandbox: Sandbox) {
  const socket = sandbox.getFeature(socketFeature);
  const { endSession, findRunningSession } = sandbox.getFeature(onlineSessionFeature);
  const { addParticipantListener, closeRoom, createCredential } = sandbox.getFeature(videoRoomFeature);
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const recordStore = sandbox.getFeature(recordStoreFeature);
  const calls = new Map<OnlineSession, Call>();
  const getCurrentDate = () => toISO(sandbox.clock.now());

  const getDoctorSender = (recordToken: string) => ({
    userid: doctorID,
    username: recordStore.find(recordToken)?.doctor.name,
  });

  /**
   * Adds a listener for a socket event about a running call. If the call has already ended, the sender gets
   * `responseAfterCall`. Events from senders without access to the patient record are ignored.
   */
  const onCallEvent = (event: string, listener: CallEventListener, responseAfterCall?: object) =>
    socket.on(event, (payload, { record, emit }) => {
      if (!record) return;
      const session = findRunningSession(record.token);
      const isCurrentSession = session?.channelid === payload.channelid;
      const call = session && isCurrentSession ? calls.get(session) : undefined;
      if (session && call) listener(payload, { record, emit, session, call });
      else if (responseAfterCall) emit('status', { refId: payload.refId, ...responseAfterCall });
    });

  onCallEvent(
    'requestaccept',
    ({ refId, deviceid }, { session, call, emit }) => {
      const { status = joinStatuses.allowed } = call;
      emit('status', { refId, status });
      if (status === joinStatuses.allowed) answerCall(session, call, deviceid);
    },
    { status: joinStatuses.callEnded },
  );
  onCallEvent(
    'userlist',
    ({ refId }, { record, emit }) => {
      const participants = [getDoctorSender(record.token), getPatientSender(record)];
      emit('status', { refId, result: participants });
    },
    { result: [] },
  );
  onCallEvent('requestreject', (_payload, { call }) => {
    call.patient = 'declined';
  });
  onCallEvent('leavesession', (_payload, { call }) => {
    call.patient = 'left';
  });
  onCallEvent('sessionmessage', ({ msgtype, refId, msg, uploadid, mimetype }, { record, session }) => {
    const sender = { sender: 'patient', ...getPatientSender(record) };
    addMessage(session, { msgtype, refId, msg, uploadid, mimetype, ...sender });
  });

  addParticipantListener(({ token, channelid, identity, hasJoined }) => {
    const isDoctor = identity === doctorID;
    const isCurrentSession = findRunningSession(token)?.channelid === channelid;
    if (!isDoctor || !isCurrentSession) return;
    const event = hasJoined ? 'userjoined' : 'userleave';
    socket.emitToRecord(token, event, { token, channelid, ...getDoctorSender(token) });
  });

  /** Connects the patient to the call. `deviceid` identifies the phone with which the patient has answered. */
  function answerCall(session: OnlineSession, call: Call, deviceid: unknown) {
    const { token, channelid, call_start } = session;
    session.call_confirm = getCurrentDate();
    call.patient = 'answered';
    if (call.absent) return;
    const { sdk = 'twilio' } = call;
    const rtcToken = call.rtcToken ?? createCredential({ token, channelid, identity: patientID });
    socket.emitToRecord(token, 'confirmsession', { channelid, deviceid, rtcToken, sdk, call_start });
  }

  function addMessage({ token, channelid }: OnlineSession, fields: object) {
    const message = chatStore.add('session', channelid, { ...fields, token, channelid });
    socket.emitToRecord(token, 'sessionmessage', message);
  }

  return {
    getCall: (session: OnlineSession) => calls.get(session),

    startCall(session: OnlineSession, options: CallOptions) {
      session.call_start = getCurrentDate();
      calls.set(session, { ...options, patient: 'ringing' });
      socket.emitToRecord(session.token, 'requeststart', session);
    },

    answerOnOtherPhone(session: OnlineSession) {
      const call = calls.get(session);
      if (call) answerCall(session, call, 'another phone');
    },

    sendMessageFromDoctor(session: OnlineSession, msg: string) {
      const sender = { sender: 'doctor', ...getDoctorSender(session.token) };
      addMessage(session, { msgtype: 'text', msg, ...sender });
    },

    endCall(session: OnlineSession) {
      const { token, channelid } = session;
      endSession(session);
      socket.emitToRecord(token, 'endsession', { token, channelid });
      closeRoom(channelid, 'Room completed');
    },
  };
}
