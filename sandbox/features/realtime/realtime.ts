import { Server, type Socket } from 'socket.io';

import { refusal } from '../../answers.ts';
import { fieldsOf } from '../../fields.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { type PatientRecord, recordBook } from '../records/RecordBook.ts';

export type Payload = Record<string, unknown>;

/** Who sent an event. */
export type Sender = {
  /** The account that it has joined. */
  accountid?: string;
  /** The patient record that the event's `token` names, if the sender has joined that. */
  record?: PatientRecord;
  /** To this connection alone. */
  emit(event: string, payload: object): void;
};

type Listener = (payload: Payload, sender: Sender) => void;

const accountRoom = (accountid: unknown) => `account ${accountid}`;
const recordRoom = (token: unknown) => `record ${token}`;

/** The live connection. Each joins the rooms that its credentials open: its account's, and one a patient record. */
export function realtime(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const book = sandbox.use(recordBook);
  const listeners: [event: string, listener: Listener][] = [];
  const heard: { event: string; payload: Payload }[] = [];
  let lastMessageOf: (record: PatientRecord) => number | undefined = () => undefined;
  let isCut = false;

  const io = new Server({
    transports: ['websocket'],
    serveClient: false,
    allowRequest: (_request, answer) => answer(null, !isCut),
  });
  sandbox.onStart((server) => void io.attach(server));

  function join(socket: Socket, event: string, credential: string) {
    if (event === 'joinaccount') {
      socket.data.accountid = sessions.withToken(credential)?.id;
      if (socket.data.accountid) void socket.join(accountRoom(socket.data.accountid));
      return;
    }
    const record = book.withAccess(credential);
    if (record) void socket.join(recordRoom(record.token));
    const joined = record && { token: record.token, lastMessageTimestamp: lastMessageOf(record) };
    socket.emit('status', { status: Boolean(record), ...joined });
  }

  io.on('connection', (socket) =>
    socket.onAny((event: string, given: unknown) => {
      const payload = (given && typeof given === 'object' ? given : {}) as Payload;
      heard.push({ event, payload });
      if (event === 'join' || event === 'joinaccount') join(socket, event, String(payload.token));
      const record = socket.rooms.has(recordRoom(payload.token)) ? book.find(String(payload.token)) : undefined;
      const sender: Sender = { accountid: socket.data.accountid, record, emit: (...sent) => socket.emit(...sent) };
      for (const [wanted, listener] of listeners) if (wanted === event) listener(payload, sender);
    }),
  );

  const emitTo = (room: string, event: string, payload: unknown) => void io.to(room).emit(event, payload);
  const on = (event: string, listener: Listener) => void listeners.push([event, listener]);

  on('tokenping', (ping, { record, emit }) => record && emit('tokenpong', { ...ping, ponguser: 'server' }));

  const { control } = sandbox;
  control.post('/socket/cut', 'Cuts every live connection, and takes no new one.', (call) => {
    isCut = true;
    for (const socket of io.sockets.sockets.values()) socket.conn.close();
    return call.json({});
  });
  control.post('/socket/end', 'Ends every live connection, as a server does that starts anew.', (call) => {
    io.disconnectSockets();
    return call.json({});
  });
  control.delete('/socket/cut', 'Takes live connections again.', (call) => {
    isCut = false;
    return call.json({});
  });
  control.post(
    '/socket/emit',
    'Sends any `event` with its `payload` to the room of an `accountid`, or of a record’s `token`.',
    async (call) => {
      const { accountid, token, event, payload } = await fieldsOf(call);
      if (typeof event !== 'string' || !(accountid || token)) throw refusal(400, 'This needs an event and a room.');
      emitTo(token ? recordRoom(token) : accountRoom(accountid), event, payload);
      return call.json({});
    },
  );
  control.get('/socket/joined', 'The accounts and records whose rooms somebody is in, by id and token.', (call) => {
    const rooms = [...io.sockets.adapter.rooms.keys()];
    return call.json(rooms.flatMap((room) => room.split(' ')[1] ?? []));
  });
  control.get('/socket/heard', 'What apps have sent over their live connections as this `event`.', (call) =>
    call.json(heard.filter(({ event }) => event === call.req.query('event')).map(({ payload }) => payload)),
  );
  control.section('Live connection', () => [
    isCut
      ? { text: 'Cut', buttons: [{ label: 'Restore', delete: '/socket/cut' }] }
      : { text: `Connected apps: ${io.sockets.sockets.size}`, buttons: [{ label: 'Cut', post: '/socket/cut' }] },
  ]);

  return {
    /** Hears an event of the app. Whatever concerns a record acts only for a sender with that `record`. */
    on,
    toRecord: (token: string, event: string, payload: object) => emitTo(recordRoom(token), event, payload),
    toAccount: (accountid: string, event: string, payload: object) => emitTo(accountRoom(accountid), event, payload),
    /** How to tell who joins a record when its last message was written. */
    tellLastMessage(timeOf: typeof lastMessageOf) {
      lastMessageOf = timeOf;
    },
  };
}
