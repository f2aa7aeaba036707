import { Server, type Socket } from 'socket.io';

import { SeededRandom } from '../../random.ts';
import type { Sandbox } from '../../sandbox.ts';

/** Lets one person into one room. */
export type Pass = { token: string; channelid: string; identity: string };

type Member = { identity: string; video: boolean; audio: boolean };
type Signal = { candidate?: { candidate?: string } };

/** The video service: it brings two pages together, and their pictures and sound then go from one to the other. */
export function videoRooms(sandbox: Sandbox) {
  const passes = new Map<string, Pass>();
  const random = new SeededRandom('video');
  const watchers: ((pass: Pass, isIn: boolean) => void)[] = [];
  const io = new Server({ path: '/video', transports: ['websocket'], serveClient: false });
  sandbox.onStart((server) => void io.attach(server));

  const inRoom = (channelid: string) => [...io.sockets.sockets.values()].filter(({ rooms }) => rooms.has(channelid));
  const dismiss = (socket: Socket, reason: string) => {
    socket.emit('ended', reason);
    socket.disconnect();
  };

  io.use(({ handshake }, next) =>
    next(passes.has(handshake.auth.token) ? undefined : new Error('Invalid Access Token')),
  );
  io.on('connection', (socket) => {
    const pass = passes.get(socket.handshake.auth.token) as Pass;
    const { channelid, identity } = pass;
    for (const other of inRoom(channelid))
      if (other.data.identity === identity) dismiss(other, 'Participant disconnected because of duplicate identity');

    const member: Member = { identity, video: true, audio: true };
    const toOthers = (event: string, payload: unknown) => socket.to(channelid).emit(event, payload);
    socket.data = member;
    socket.emit('joined', identity);
    for (const other of inRoom(channelid)) socket.emit('member', other.data);
    void socket.join(channelid);
    toOthers('member', member);
    for (const watcher of watchers) watcher(pass, true);

    socket.on('media', (media?: Partial<Member>) =>
      toOthers('member', Object.assign(member, { video: Boolean(media?.video), audio: Boolean(media?.audio) })),
    );
    socket.on('signal', (signal?: Signal) => {
      if (!signal?.candidate) return void toOthers('signal', signal ?? {});
      const candidate = overLoopback(String(signal.candidate.candidate));
      if (candidate) toOthers('signal', { ...signal, candidate: { ...signal.candidate, candidate } });
    });
    socket.on('disconnect', () => {
      toOthers('left', identity);
      for (const watcher of watchers) watcher(pass, false);
    });
  });

  return {
    admit(pass: Pass): string {
      const credential = random.id(32);
      passes.set(credential, pass);
      return credential;
    },
    close(channelid: string, reason: string) {
      for (const [credential, pass] of passes) if (pass.channelid === channelid) passes.delete(credential);
      for (const socket of inRoom(channelid)) dismiss(socket, reason);
    },
    watch: (watcher: (typeof watchers)[number]) => void watchers.push(watcher),
  };
}

/** No call leaves this machine. A page without the camera's permission hides its address behind a name. */
function overLoopback(candidate: string): string | undefined {
  const fields = candidate.split(' ');
  if (fields[4]?.endsWith('.local')) fields[4] = '127.0.0.1';
  return fields[4] === '127.0.0.1' || fields[4] === '::1' ? fields.join(' ') : undefined;
}
