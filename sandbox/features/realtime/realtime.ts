import { createRequire } from 'node:module';
import { Server, type Socket } from 'socket.io';

import { httpError } from '../../errorResponses.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accounts } from '../accounts/accounts.ts';
import { minimalResponses } from '../minimalResponses/minimalResponses.ts';
import { createRecordBook, type PatientRecord } from '../records/RecordBook.ts';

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

type Connection = { socket: Socket; rooms: Set<string>; accountid?: string };

const require = createRequire(import.meta.url);
/** Version 2, which has no types of its own. */
const OlderServer: typeof Server = require('socket.io-v2');

const accountRoom = (accountid: unknown) => `account ${accountid}`;
const recordRoom = (token: unknown) => `record ${token}`;

/** The live connection. Each joins the rooms that its credentials open: its account's, and one a patient record. */
export function realtime(sandbox: Sandbox) {
  const { sessions } = sandbox.use(accounts);
  const book = sandbox.use(createRecordBook);
  const { eventOf } = sandbox.use(minimalResponses);
  const listeners: [event: string, listener: Listener][] = [];
  const heard: { event: string; payload: Payload }[] = [];
  let lastMessageOf: (record: PatientRecord) => number | undefined = () => undefined;
  const connections = new Set<Connection>();
  let isCut = false;
  let isOlder = false;

  sandbox.onStart((server) => {
    const options = {
      transports: ['websocket' as const],
      serveClient: false,
      allowRequest: (_request: unknown, answer: (failure: null, isWelcome: boolean) => void) => answer(null, !isCut),
    };
    new Server(server, options).on('connection', meet);
    new OlderServer(server, { ...options, path: '/older' }).on('connection', meet);
    // The app knows one address for both.
    server.prependListener('upgrade', (request) => {
      if (isOlder) request.url = request.url?.replace(/^\/socket\.io/, '/older');
    });
  });

  function join({ socket, rooms }: Connection, credential: string) {
    const record = book.withAccess(credential);
    if (record) rooms.add(recordRoom(record.token));
    const joined = record && { token: record.token, lastMessageTimestamp: lastMessageOf(record) };
    socket.emit('status', { status: Boolean(record), ...joined });
  }

  function joinAccount(connection: Connection, credential: string) {
    connection.accountid = sessions.withToken(credential)?.id;
    if (connection.accountid) connection.rooms.add(accountRoom(connection.accountid));
  }

  function meet(socket: Socket) {
    const connection: Connection = { socket, rooms: new Set() };
    connections.add(connection);
    socket.on('disconnect', () => connections.delete(connection));
    socket.use(([event, given], next) => {
      const payload = (given && typeof given === 'object' ? given : {}) as Payload;
      heard.push({ event, payload });
      if (event === 'join') join(connection, String(payload.token));
      if (event === 'joinaccount') joinAccount(connection, String(payload.token));
      const { accountid, rooms } = connection;
      const record = rooms.has(recordRoom(payload.token)) ? book.find(String(payload.token)) : undefined;
      const sender: Sender = { accountid, record, emit: (...sent) => socket.emit(...sent) };
      for (const [wanted, listener] of listeners) if (wanted === event) listener(payload, sender);
      next();
    });
  }

  function emitTo(room: string, event: string, payload: unknown) {
    for (const { socket, rooms } of connections) if (rooms.has(room)) socket.emit(event, payload);
  }
  const cutAll = () => {
    for (const { socket } of connections) socket.conn.close();
    connections.clear();
  };
  const on = (event: string, listener: Listener) => void listeners.push([event, listener]);

  on('tokenping', (ping, { record, emit }) => record && emit('tokenpong', { ...ping, ponguser: 'server' }));

  const { control } = sandbox;
  control.post('/socket/cut', 'Cuts every live connection, and takes no new one.', (call) => {
    isCut = true;
    cutAll();
    return call.json({});
  });
  control.post('/socket/end', 'Ends every live connection, as a server does that starts anew.', (call) => {
    for (const { socket } of connections) socket.disconnect();
    return call.json({});
  });
  control.delete('/socket/cut', 'Takes live connections again.', (call) => {
    isCut = false;
    return call.json({});
  });
  control.post('/socket/older', 'Starts anew as a server of Socket.IO’s version 2.', (call) => {
    isOlder = true;
    cutAll();
    return call.json({});
  });
  control.delete('/socket/older', 'Starts anew as a server of Socket.IO’s present version.', (call) => {
    isOlder = false;
    cutAll();
    return call.json({});
  });
  control.post(
    '/socket/emit',
    'Sends any `event` with its `payload` to the room of an `accountid`, or of a record’s `token`.',
    async (call) => {
      const { accountid, token, event, payload } = await parseBody(call);
      if (typeof event !== 'string' || !(accountid || token)) throw httpError(400, 'This needs an event and a room.');
      emitTo(token ? recordRoom(token) : accountRoom(accountid), event, payload);
      return call.json({});
    },
  );
  control.get('/socket/joined', 'The accounts and records whose rooms somebody is in, by id and token.', (call) => {
    const rooms = new Set([...connections].flatMap((connection) => [...connection.rooms]));
    return call.json([...rooms].map((room) => room.split(' ')[1]));
  });
  control.get('/socket/heard', 'What apps have sent over their live connections as this `event`.', (call) =>
    call.json(heard.filter(({ event }) => event === call.req.query('event')).map(({ payload }) => payload)),
  );
  control.section('Live connection', () => [
    isCut
      ? { text: 'Cut', buttons: [{ label: 'Restore', delete: '/socket/cut' }] }
      : { text: `Connected apps: ${connections.size}`, buttons: [{ label: 'Cut', post: '/socket/cut' }] },
    isOlder
      ? { text: 'Socket.IO’s version 2', buttons: [{ label: 'Renew', delete: '/socket/older' }] }
      : { text: 'Socket.IO’s present version', buttons: [{ label: 'Take version 2', post: '/socket/older' }] },
  ]);

  return {
    /** Hears an event of the app. Whatever concerns a record acts only for a sender with that `record`. */
    on,
    toRecord: (token: string, event: string, payload: object) =>
      emitTo(recordRoom(token), event, eventOf(event, payload)),
    toAccount: (accountid: string, event: string, payload: object) =>
      emitTo(accountRoom(accountid), event, eventOf(event, payload)),
    /** How to tell who joins a record when its last message was written. */
    tellLastMessage(timeOf: typeof lastMessageOf) {
      lastMessageOf = timeOf;
    },
  };
}
