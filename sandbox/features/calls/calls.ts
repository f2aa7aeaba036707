/*
 * Lets a person or a test play the doctor's side of a video call, and serves the doctor's page.
 * The control endpoints turn the record token in the path into a patient record and then, where
 * needed, into its running session, and leave the call itself to the signalling feature. Ringing
 * starts a session if none is running, and the endpoints that need one answer 404 without it.
 * Patients without an account reach their session through a separate token in the authorization
 * header.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname } from 'node:path';
import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { drawPortrait } from '../directory/portrait.ts';
import { fileFeature } from '../files/files.ts';
import { chatStoreFeature } from '../messages/chatStore.ts';
import { recordStoreFeature } from '../records/RecordStore.ts';
import { type OnlineSession, onlineSessionFeature } from './onlineSessions.ts';
import { callSignallingFeature, doctorID, patientID } from './signalling.ts';
import { videoRoomFeature } from './videoRooms.ts';

/**
 * Lets people and tests act as the doctor in a video call. People use the doctor's web page, and tests use the /control
 * endpoints.
 */
export function callFeature(sandbox: Sandbox) {
  const { findRunningSession, startSession } = sandbox.getFeature(onlineSessionFeature);
  const { answerOnOtherPhone, endCall, getCall, sendMessageFromDoctor, startCall } =
    sandbox.getFeature(callSignallingFeature);
  const { createCredential } = sandbox.getFeature(videoRoomFeature);
  const chatStore = sandbox.getFeature(chatStoreFeature);
  const { fileStore, createSignedURL } = sandbox.getFeature(fileFeature);
  const recordStore = sandbox.getFeature(recordStoreFeature);
  const { control } = sandbox;

  const requireRecordInPath = (context: Context) => {
    const patientRecord = recordStore.find(context.req.param('token') ?? '');
    if (!patientRecord) throw httpError(404, 'There is no such record.');
    return patientRecord;
  };
  // Looks up the record first, so an unknown record and a record without a consultation give
  // different 404 messages.
  const requireRunningSession = (context: Context) => {
    const session = findRunningSession(requireRecordInPath(context).token);
    if (!session) throw httpError(404, 'That patient has no running consultation.');
    return session;
  };

  control.post(
    '/sessions/:token',
    'The doctor calls the patient of this record. With `absent`, the doctor never joins. `status` is the response when the patient asks to join. `sdk` and `rtcToken` connect a phone to a real video service.',
    async (context) => {
      const { token } = requireRecordInPath(context);
      const callOptions = await parseBody(context);
      // Ringing again during a consultation reuses its session, so the channel stays the same, but
      // `startCall` still runs with the new options.
      const session = findRunningSession(token) ?? startSession(token);
      startCall(session, callOptions);
      return context.json({ channelid: session.channelid });
    },
  );
  control.post('/sessions/:token/confirm', 'A doctor who was `absent` can join the call now.', (context) => {
    const call = getCall(requireRunningSession(context));
    // A session can run without a call. Then this changes nothing and still succeeds.
    if (call) call.absent = false;
    return context.json({});
  });
  control.post('/sessions/:token/elsewhere', 'The patient answers the call on another phone.', (context) => {
    answerOnOtherPhone(requireRunningSession(context));
    return context.json({});
  });
  control.post('/sessions/:token/video', 'Returns the doctor’s credential for the video room.', (context) => {
    const { token, channelid } = requireRunningSession(context);
    // The patient's credential below is made from the same token and channel, and only `identity`
    // differs.
    return context.json({ rtcToken: createCredential({ token, channelid, identity: doctorID }) });
  });
  control.post('/sessions/:token/messages', 'The doctor sends a `text` in the chat of the call.', async (context) => {
    const { text } = await parseTexts(context, 'text');
    // This check comes before the session lookup, so an empty text gives 400 even if no
    // consultation is running.
    if (!text) throw httpError(400, 'A message needs a text.');
    sendMessageFromDoctor(requireRunningSession(context), text);
    return context.json({});
  });
  control.get(
    '/sessions/:token',
    'Returns what the doctor sees: the names, whether the patient has answered, and the chat of the call.',
    (context) => {
      const { token, doctor, patient } = requireRecordInPath(context);
      // No running session is required here, so the names are available before the doctor rings.
      // Until then, `messages` is empty and `patient` is missing from the JSON.
      const session = findRunningSession(token);
      const messages = session ? chatStore.getMessages('session', session.channelid).reverse() : [];
      const displayedMessages = messages.map(({ id, username, msg, uploadid }) => {
        // For a message with a file, the file name replaces the text and a signed URL is added. If
        // the file isn't found, the message keeps its own text and gets no URL.
        const file = uploadid ? fileStore.find(String(uploadid)) : undefined;
        return { id, username, text: file?.filename ?? msg, url: file && createSignedURL(file) };
      });
      return context.json({
        names: { doctor: doctor.name, patient: `${patient.firstname} ${patient.lastname}` },
        patient: session && getCall(session)?.patient,
        messages: displayedMessages,
      });
    },
  );
  control.get(
    '/sessions/:token/portrait',
    'Returns the picture that replaces the video of a doctor without a camera.',
    (context) => context.json({ portrait: drawPortrait(requireRecordInPath(context).doctor) }),
  );
  control.delete('/sessions/:token', 'The doctor ends the consultation.', (context) => {
    endCall(requireRunningSession(context));
    return context.json({});
  });

  const random = new SeededRandom('session tokens');
  /**
   * Consultations that patients can join without an account. The keys are the authorization headers that these patients
   * send.
   */
  const sessionsByHeader = new Map<string | undefined, OnlineSession>();
  control.post(
    '/sessions/:token/token',
    'Returns a token with which the patient can join this consultation without an account.',
    (context) => {
      const sessiontoken = random.createId(32);
      // The key is the complete header value including "Session ", so the lookup can use the
      // header as it arrives. If no consultation is running, the error is thrown before anything
      // is stored.
      sessionsByHeader.set(`Session ${sessiontoken}`, requireRunningSession(context));
      return context.json({ sessiontoken });
    },
  );
  const requireSessionWithToken = (context: Context) => {
    // A request without the header looks up undefined, which is never stored as a key, so it gets
    // 403 too.
    const session = sessionsByHeader.get(context.req.header('authorization'));
    if (!session) throw httpError(403, 'That token opens no consultation.');
    return session;
  };
  const detailsAPI = sandbox.host('api').basePath('/api/sessions/details');
  detailsAPI.get('/', (context) => context.json(requireSessionWithToken(context)));
  detailsAPI.get('/rtctoken', (context) => {
    const { token, channelid, end_date } = requireSessionWithToken(context);
    // The details above remain readable when the session has an end date, but no new credential is
    // issued for it.
    if (end_date) throw httpError(409, 'That consultation has ended.');
    return context.json({ rtctoken: createCredential({ token, channelid, identity: patientID }) });
  });

  const site = sandbox.host('site');
  // The file is read again for each request, so a changed page appears after a reload.
  // `getFilePath` is a function so that the path is determined only when somebody requests the
  // file.
  const addFileRoute = (path: string, fileType: string, getFilePath: () => string) =>
    site.get(`/consulting-room${path}`, (context) => {
      const content = readFileSync(getFilePath(), 'utf8');
      return context.body(content, 200, { 'content-type': `text/${fileType}; charset=utf-8` });
    });
  const pageFolder = `${import.meta.dirname}/doctorPage`;
  const getSocketClientPath = () => {
    // Resolving `package.json` gives the folder of the installed package, wherever it is. The path
    // of the browser build is then appended to it.
    const packagePath = createRequire(import.meta.url).resolve('socket.io-client/package.json');
    return `${dirname(packagePath)}/dist/socket.io.esm.min.js`;
  };
  // The empty path makes `/consulting-room` itself the page, and the scripts are served below it.
  addFileRoute('', 'html', () => `${pageFolder}/page.html`);
  addFileRoute('/page.js', 'javascript', () => `${pageFolder}/page.js`);
  addFileRoute('/simulatedCamera.js', 'javascript', () => `${pageFolder}/simulatedCamera.js`);
  addFileRoute('/socket.js', 'javascript', getSocketClientPath);

  control.addSection('Video consultations', ({ own: ownRecord, daughters: daughterRecord }) =>
    [ownRecord, daughterRecord].map(({ token, doctor, patient }) => {
      const path = `/sessions/${token}`;
      // These buttons appear only during a consultation, because their endpoints answer 404
      // without a running session. "Ring" is offered at any time, since it can start one.
      const buttonsForRunningSession = [
        { label: 'Answer on another phone', postPath: `${path}/elsewhere` },
        { label: 'Write', postPath: `${path}/messages`, editableFields: { text: 'Can you hear me?' } },
        { label: 'End', deletePath: path },
      ];
      return {
        text: `Dr. ${doctor.name} with ${patient.firstname}`,
        buttons: [
          { label: 'Doctor’s page', url: `${sandbox.getOrigin('site')}/consulting-room?token=${token}` },
          { label: 'Ring', postPath: path },
          { label: 'Ring, but never join', postPath: path, fixedFields: { absent: true } },
          ...(findRunningSession(token) ? buttonsForRunningSession : []),
        ],
      };
    }),
  );
}
