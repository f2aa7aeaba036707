/*
 * Runs two Socket.IO servers, one per protocol version, on the same HTTP server and treats their
 * sockets alike. Each socket becomes a `Connection` with its own set of rooms, which the app fills
 * by sending `join` or `joinaccount`. Incoming events are recorded, used for joining and then
 * passed to the listeners that other features registered with `on`. Outgoing events go through
 * `emitToRoom`, which picks the connections by room name. Control endpoints cut connections,
 * switch the version and show what was joined or received.
 */
import { createRequire } from 'node:module';
import { Server, type Socket } from 'socket.io';

import { httpError } from '../../errorResponses.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { minimalResponseFeature } from '../minimalResponses/minimalResponses.ts';
import { type PatientRecord, recordStoreFeature } from '../records/RecordStore.ts';

export type Payload = Record<string, unknown>;

/** The app that has sent a socket event, and the patient record that the event concerns. */
export type Sender = {
  /**
   * Missing until the app has sent `joinaccount` with a token that belongs to a session.
   */
  accountid?: string;
  /** The patient record whose token the app has sent. Missing if the app has no access to this record. */
  record?: PatientRecord;
  /** Sends an event to this app only. */
  emit(event: string, payload: object): void;
};

type Listener = (payload: Payload, sender: Sender) => void;

/** `rooms` contains the accounts and patient records whose events the app receives. */
type Connection = { socket: Socket; rooms: Set<string>; accountid?: string };

/**
 * ES modules have no `require` of their own; this one loads the package below synchronously.
 */
const require = createRequire(import.meta.url);
/** The package for version 2 of Socket.IO has no types. */
const ServerV2: typeof Server = require('socket.io-v2');
/**
 * Must differ from the default path `/socket.io`, which the other server uses.
 */
const pathV2 = '/older';

/**
 * The prefix keeps an account and a record with the same id in separate rooms. `/socket/joined`
 * takes the id from behind the first space, so ids must not contain spaces.
 */
const getAccountRoom = (accountid: unknown) => `account ${accountid}`;
const getRecordRoom = (recordToken: unknown) => `record ${recordToken}`;

/**
 * Adds the socket server. The app joins one room for its account, and one for each patient record. A room gets the
 * events of its account or record.
 */
export function socketFeature(sandbox: Sandbox) {
  const { sessions } = sandbox.getFeature(accountFeature);
  const recordStore = sandbox.getFeature(recordStoreFeature);
  const { minimizePayload } = sandbox.getFeature(minimalResponseFeature);
  const listeners: { event: string; listener: Listener }[] = [];
  // Includes the join events, in the order of arrival.
  const receivedEvents: { event: string; payload: Payload }[] = [];
  // Until a getter is set, joining a record reports no time for its last message.
  let getLastMessageTime: (patientRecord: PatientRecord) => number | undefined = () => undefined;
  const connections = new Set<Connection>();
  let isOffline = false;
  let usesVersion2 = false;

  sandbox.onStart((server) => {
    const options = {
      transports: ['websocket' as const],
      serveClient: false,
      // Runs for each new connection attempt and reads `isOffline` at that moment, so going
      // offline or online needs no restart of the servers. The null means that there was no error;
      // the second argument accepts or rejects.
      allowRequest: (_request: unknown, respond: (error: null, isAllowed: boolean) => void) =>
        respond(null, !isOffline),
    };
    new Server(server, options).on('connection', handleConnection);
    new ServerV2(server, { ...options, path: pathV2 }).on('connection', handleConnection);
    // The app uses the same URL for both versions of Socket.IO, so the sandbox chooses the server by changing the path.
    server.prependListener('upgrade', (request) => {
      // Being prepended, this runs before the upgrade listeners of both servers, which then see
      // the changed path: `/socket.io/?x=1` becomes `/older/?x=1`. Changing upgrade requests is
      // enough, because the servers allow only the WebSocket transport.
      if (usesVersion2) request.url = request.url?.replace(/^\/socket\.io/, pathV2);
    });
  });

  // The app joins with an access token, but the room is named after the record's own `token`. The
  // reply contains that token, which the app has to put in later events to be recognised as having
  // access.
  function joinRecordRoom({ socket, rooms }: Connection, accesstoken: string) {
    const patientRecord = recordStore.findByAccessToken(accesstoken);
    if (!patientRecord) {
      socket.emit('status', { status: false });
      return;
    }
    const { token } = patientRecord;
    rooms.add(getRecordRoom(token));
    socket.emit('status', { status: true, token, lastMessageTimestamp: getLastMessageTime(patientRecord) });
  }

  function joinAccountRoom(connection: Connection, accesstoken: string) {
    // With an unknown token, the account id becomes undefined and no room is added.
    connection.accountid = sessions.findByToken(accesstoken)?.id;
    if (connection.accountid) connection.rooms.add(getAccountRoom(connection.accountid));
  }

  function handleConnection(socket: Socket) {
    const connection: Connection = { socket, rooms: new Set() };
    connections.add(connection);
    socket.on('disconnect', () => connections.delete(connection));
    // Middleware sees each incoming event whatever its name, so one function can serve listeners
    // that are added after the socket has connected.
    socket.use(([event, data], next) => {
      // Events without an object as data get an empty payload, so listeners can read fields
      // without checking first.
      const payload: Payload = data && typeof data === 'object' ? data : {};
      receivedEvents.push({ event, payload });
      if (event === 'join') joinRecordRoom(connection, String(payload.token));
      if (event === 'joinaccount') joinAccountRoom(connection, String(payload.token));

      // Read after the join steps above, so listeners for a join event already see the new account
      // id and rooms.
      const { accountid, rooms } = connection;
      const hasJoinedRecord = rooms.has(getRecordRoom(payload.token));
      // Knowing a record's token is not enough: the lookup happens only if this connection has
      // joined the room of that record.
      const record = hasJoinedRecord ? recordStore.find(String(payload.token)) : undefined;
      const sender: Sender = { accountid, record, emit: (name, content) => socket.emit(name, content) };
      for (const { event: expectedEvent, listener } of listeners)
        if (expectedEvent === event) listener(payload, sender);
      next();
    });
  }

  function emitToRoom(room: string, event: string, payload: unknown) {
    for (const { socket, rooms } of connections) if (rooms.has(room)) socket.emit(event, payload);
  }
  // Closes the underlying connection without a Socket.IO goodbye, so clients see a lost connection
  // and try to reconnect by default. Clearing the set takes effect at once; the `disconnect`
  // handlers that follow find nothing left to delete.
  const dropConnections = () => {
    for (const { socket } of connections) socket.conn.close();
    connections.clear();
  };
  const on = (event: string, listener: Listener) => {
    listeners.push({ event, listener });
  };

  // Echoes the fields of the ping and sets `ponguser`, overriding a field of that name. Without a
  // joined record there is no answer.
  on('tokenping', (ping, { record, emit }) => {
    if (record) emit('tokenpong', { ...ping, ponguser: 'server' });
  });

  const { control } = sandbox;
  control.post('/socket/cut', 'Drops all socket connections, and rejects new ones.', (context) => {
    isOffline = true;
    dropConnections();
    return context.json({});
  });
  control.post('/socket/end', 'Closes all socket connections, as a server does when it restarts.', (context) => {
    // Unlike `dropConnections`, this tells the client that the server ended the connection, after
    // which Socket.IO clients don't reconnect by themselves.
    for (const { socket } of connections) socket.disconnect();
    return context.json({});
  });
  control.delete('/socket/cut', 'Accepts socket connections again.', (context) => {
    isOffline = false;
    return context.json({});
  });
  control.post('/socket/older', 'Restarts the socket server with version 2 of Socket.IO.', (context) => {
    // Both servers keep running; the flag only redirects new connections. Existing ones are
    // dropped so that the apps come back through the other server.
    usesVersion2 = true;
    dropConnections();
    return context.json({});
  });
  control.delete('/socket/older', 'Restarts the socket server with the current version of Socket.IO.', (context) => {
    usesVersion2 = false;
    dropConnections();
    return context.json({});
  });
  control.post(
    '/socket/emit',
    'Sends an `event` with a `payload` to the apps that have joined an `accountid`, or the `token` of a patient record.',
    async (context) => {
      const { accountid, token, event, payload } = await parseBody(context);
      const hasRoom = Boolean(accountid || token);
      if (typeof event !== 'string' || !hasRoom)
        throw httpError(400, 'This needs an `event`, and an `accountid` or a `token`.');
      // If both are given, `token` wins. The payload is sent as it is, without the
      // `minimizePayload` step that `emitToRecord` and `emitToAccount` apply.
      emitToRoom(token ? getRecordRoom(token) : getAccountRoom(accountid), event, payload);
      return context.json({});
    },
  );
  control.get(
    '/socket/joined',
    'Lists the ids of accounts and the tokens of patient records that apps have joined.',
    (context) => {
      // The set removes duplicates when several connections are in the same room.
      const joinedRooms = new Set([...connections].flatMap(({ rooms }) => [...rooms]));
      const ids = [...joinedRooms].map((room) => room.split(' ')[1]);
      return context.json(ids);
    },
  );
  control.get('/socket/heard', 'Lists the payloads that apps have sent with this `event`.', (context) => {
    const matchingEvents = receivedEvents.filter(({ event }) => event === context.req.query('event'));
    return context.json(matchingEvents.map(({ payload }) => payload));
  });
  control.addSection('Socket', () => [
    isOffline
      ? { text: 'Offline', buttons: [{ label: 'Go online', deletePath: '/socket/cut' }] }
      : { text: `Connected apps: ${connections.size}`, buttons: [{ label: 'Go offline', postPath: '/socket/cut' }] },
    usesVersion2
      ? { text: 'Socket.IO version 2', buttons: [{ label: 'Use the current version', deletePath: '/socket/older' }] }
      : { text: 'Current Socket.IO version', buttons: [{ label: 'Use version 2', postPath: '/socket/older' }] },
  ]);

  return {
    /**
     * Adds a listener for an event from the app. If the app has no access to the patient record in the event,
     * `sender.record` is missing, and the listener must ignore the event.
     */
    on,
    emitToRecord: (recordToken: string, event: string, payload: object) =>
      emitToRoom(getRecordRoom(recordToken), event, minimizePayload(event, payload)),
    emitToAccount: (accountid: string, event: string, payload: object) =>
      emitToRoom(getAccountRoom(accountid), event, minimizePayload(event, payload)),
    // There is one getter, so a later call replaces the earlier one.
    setLastMessageGetter(getter: typeof getLastMessageTime) {
      getLastMessageTime = getter;
    },
  };
}
