import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname } from 'node:path';
import type { Context } from 'hono';

import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody, parseTexts } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { portraitOf } from '../directory/portrait.ts';
import { files } from '../files/files.ts';
import { conversations } from '../messages/conversations.ts';
import { createRecordBook } from '../records/RecordBook.ts';
import { onlineSessions } from './onlineSessions.ts';
import { doctorID, patientID, signalling } from './signalling.ts';
import { videoRooms } from './videoRooms.ts';

/** The doctor's side of a video consultation: handles, and a page that uses them. */
export function calls(sandbox: Sandbox) {
  const sessions = sandbox.use(onlineSessions);
  const line = sandbox.use(signalling);
  const rooms = sandbox.use(videoRooms);
  const chats = sandbox.use(conversations);
  const { store, sign } = sandbox.use(files);
  const book = sandbox.use(createRecordBook);
  const { control } = sandbox;

  const recordIn = (call: Context) => {
    const record = book.find(call.req.param('token') ?? '');
    if (!record) throw httpError(404, 'There is no such record.');
    return record;
  };
  const sessionIn = (call: Context) => {
    const session = sessions.runningFor(recordIn(call).token);
    if (!session) throw httpError(404, 'No consultation runs for that record.');
    return session;
  };

  control.post(
    '/sessions/:token',
    'The doctor calls the patient of this record, or rings again. With `absent` the doctor doesn’t confirm, a `status` answers the patient’s request to join, and `sdk` with `rtcToken` lead a phone to a real video service.',
    async (call) => {
      const { token } = recordIn(call);
      const conduct = await parseBody(call);
      const session = sessions.runningFor(token) ?? sessions.start(token);
      line.ring(session, conduct);
      return call.json({ channelid: session.channelid });
    },
  );
  control.post('/sessions/:token/confirm', 'An absent doctor comes after all.', (call) => {
    Object.assign(line.callOf(sessionIn(call)) ?? {}, { absent: false });
    return call.json({});
  });
  control.post('/sessions/:token/elsewhere', 'The patient answers on another phone of the account.', (call) => {
    line.answerElsewhere(sessionIn(call));
    return call.json({});
  });
  control.post('/sessions/:token/video', 'Gives the doctor’s credential for the call’s video room.', (call) => {
    const { token, channelid } = sessionIn(call);
    return call.json({ rtcToken: rooms.admit({ token, channelid, identity: doctorID }) });
  });
  control.post('/sessions/:token/messages', 'The doctor writes this `text` in the call’s chat.', async (call) => {
    const { text } = await parseTexts(call, 'text');
    if (!text) throw httpError(400, 'A message needs a text.');
    line.write(sessionIn(call), text);
    return call.json({});
  });
  control.get(
    '/sessions/:token',
    'What the doctor sees of the call: how the patient answered, and the chat.',
    (call) => {
      const { token, doctor, patient } = recordIn(call);
      const session = sessions.runningFor(token);
      const said = session ? chats.of('session', session.channelid).reverse() : [];
      const messages = said.map(({ id, username, msg, uploadid }) => {
        const file = uploadid ? store.find(String(uploadid)) : undefined;
        return { id, username, text: file?.filename ?? msg, url: file && sign(file) };
      });
      const names = { doctor: doctor.name, patient: `${patient.firstname} ${patient.lastname}` };
      return call.json({ names, patient: session && line.callOf(session)?.patient, messages });
    },
  );
  control.get('/sessions/:token/portrait', 'The doctor’s picture, which stands in for a camera.', (call) =>
    call.json({ portrait: portraitOf(recordIn(call).doctor) }),
  );
  control.delete('/sessions/:token', 'The doctor ends the consultation.', (call) => {
    line.end(sessionIn(call));
    return call.json({});
  });

  const random = new SeededRandom('session tokens');
  const opened = new Map<string | undefined, ReturnType<typeof sessionIn>>();
  control.post('/sessions/:token/token', 'Gives a token that opens this one consultation to its patient.', (call) => {
    const sessiontoken = random.id(32);
    opened.set(`Session ${sessiontoken}`, sessionIn(call));
    return call.json({ sessiontoken });
  });
  const openedBy = (call: Context) => {
    const session = opened.get(call.req.header('authorization'));
    if (!session) throw httpError(403, 'That token opens no consultation.');
    return session;
  };
  const details = sandbox.host('api').basePath('/api/sessions/details');
  details.get('/', (call) => call.json(openedBy(call)));
  details.get('/rtctoken', (call) => {
    const { token, channelid, end_date } = openedBy(call);
    if (end_date) throw httpError(409, 'That consultation has ended.');
    return call.json({ rtctoken: rooms.admit({ token, channelid, identity: patientID }) });
  });

  const site = sandbox.host('site');
  const serve = (path: string, type: string, file: () => string) =>
    site.get(`/consulting-room${path}`, (call) =>
      call.body(readFileSync(file(), 'utf8'), 200, { 'content-type': `text/${type}; charset=utf-8` }),
    );
  const client = () => dirname(createRequire(import.meta.url).resolve('socket.io-client/package.json'));
  serve('', 'html', () => `${import.meta.dirname}/doctorPage/page.html`);
  serve('/page.js', 'javascript', () => `${import.meta.dirname}/doctorPage/page.js`);
  serve('/drawnCamera.js', 'javascript', () => `${import.meta.dirname}/doctorPage/drawnCamera.js`);
  serve('/socket.js', 'javascript', () => `${client()}/dist/socket.io.esm.min.js`);

  control.section('Video consultations', ({ own, daughters }) =>
    [own, daughters].map(({ token, doctor, patient }) => {
      const path = `/sessions/${token}`;
      const whileRunning = [
        { label: 'Answer elsewhere', post: `${path}/elsewhere` },
        { label: 'Write', post: `${path}/messages`, fields: { text: 'Can you hear me?' } },
        { label: 'End', delete: path },
      ];
      return {
        text: `Dr. ${doctor.name} with ${patient.firstname}`,
        buttons: [
          { label: 'Doctor’s page', open: `${sandbox.origin('site')}/consulting-room?token=${token}` },
          { label: 'Ring', post: path },
          { label: 'Ring, and never come', post: path, body: { absent: true } },
          ...(sessions.runningFor(token) ? whileRunning : []),
        ],
      };
    }),
  );
}
