import { Server, type Socket } from 'socket.io';

import { SeededRandom } from '../../random.ts';
import type { Sandbox } from '../../sandbox.ts';

/**
 * Allows one person to join the video room of one call. `token` belongs to the patient record, and `identity` is the id
 * of the person.
 */
export type RoomPass = { token: string; channelid: string; identity: string };

type Participant = { identity: string; video: boolean; audio: boolean };
type Signal = { candidate?: { candidate?: string } };
type ParticipantListener = (participant: RoomPass & { hasJoined: boolean }) => void;

/** Adds the video service. It connects two browsers, which then send picture and sound directly to each other. */
export function videoRoomFeature(sandbox: Sandbox) {
  const passesByCredential = new Map<string, RoomPass>();
  const random = new SeededRandom('video');
  const participantListeners: ParticipantListener[] = [];
  const socketServer = new Server({ path: '/video', transports: ['websocket'], serveClient: false });
  sandbox.onStart((server) => {
    socketServer.attach(server);
  });

  const getSocketsInRoom = (channelid: string) => {
    const allSockets = [...socketServer.sockets.sockets.values()];
    return allSockets.filter(({ rooms }) => rooms.has(channelid));
  };
  const removeParticipant = (socket: Socket, reason: string) => {
    socket.emit('ended', reason);
    socket.disconnect();
  };

  socketServer.use(({ handshake }, next) => {
    const hasValidCredential = passesByCredential.has(handshake.auth.token);
    next(hasValidCredential ? undefined : new Error('Invalid Access Token'));
  });
  socketServer.on('connection', (socket) => {
    const pass = passesByCredential.get(socket.handshake.auth.token) as RoomPass;
    const { channelid, identity } = pass;
    for (const otherSocket of getSocketsInRoom(channelid))
      if (otherSocket.data.identity === identity)
        removeParticipant(otherSocket, 'Participant disconnected because of duplicate identity');

    const participant: Participant = { identity, video: true, audio: true };
    const emitToOthers = (event: string, payload: unknown) => socket.to(channelid).emit(event, payload);
    socket.data = participant;
    socket.emit('joined', identity);
    for (const otherSocket of getSocketsInRoom(channelid)) socket.emit('member', otherSocket.data);
    void socket.join(channelid);
    emitToOthers('member', participant);
    for (const notifyListener of participantListeners) notifyListener({ ...pass, hasJoined: true });

    socket.on('media', (media?: Partial<Participant>) => {
      participant.video = Boolean(media?.video);
      participant.audio = Boolean(media?.audio);
      emitToOthers('member', participant);
    });
    socket.on('signal', (signal?: Signal) => {
      if (!signal?.candidate) {
        emitToOthers('signal', signal ?? {});
        return;
      }
      const candidate = restrictToLoopback(String(signal.candidate.candidate));
      if (candidate) emitToOthers('signal', { ...signal, candidate: { ...signal.candidate, candidate } });
    });
    socket.on('disconnect', () => {
      emitToOthers('left', identity);
      for (const notifyListener of participantListeners) notifyListener({ ...pass, hasJoined: false });
    });
  });

  return {
    createCredential(pass: RoomPass): string {
      const credential = random.createId(32);
      passesByCredential.set(credential, pass);
      return credential;
    },
    closeRoom(channelid: string, reason: string) {
      for (const [credential, pass] of passesByCredential)
        if (pass.channelid === channelid) passesByCredential.delete(credential);
      for (const socket of getSocketsInRoom(channelid)) removeParticipant(socket, reason);
    },
    /** Calls the listener when somebody joins or leaves a room. */
    addParticipantListener(listener: ParticipantListener) {
      participantListeners.push(listener);
    },
  };
}

/**
 * Returns an ICE candidate (a network address for the video) if the address belongs to this machine. Without camera
 * permission, browsers send a name such as "x.local", which this function replaces with the address.
 */
function restrictToLoopback(candidate: string): string | undefined {
  const fields = candidate.split(' ');
  const addressIndex = 4;
  if (fields[addressIndex]?.endsWith('.local')) fields[addressIndex] = '127.0.0.1';
  const isLoopback = fields[addressIndex] === '127.0.0.1' || fields[addressIndex] === '::1';
  return isLoopback ? fields.join(' ') : undefined;
}
