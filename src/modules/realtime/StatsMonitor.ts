import { appVersions } from '@/core/config';
import { number, objectOf, oneOf, text } from '@/core/schemas/schema';
import { _initialLatency, _updateInterval, type LatencyRecord } from '@/core/screen/latency';
import { uuid } from '@/core/uuid';

import { USER } from './events';

type Side = 'server' | 'doctor';
type SideStatus = LatencyRecord & { user: Side; latency: number };
type ConnectionData = Record<Side, SideStatus>;
type Emitter = { readonly connected: boolean; emit(event: string, payload: object): unknown };

/** A side that hasn't answered for so many milliseconds is offline. */
const responseTolerance = 5 * _updateInterval;

const doctorsPing = objectOf({ user: oneOf('doctor') });
const pong = objectOf({ refId: text, ponguser: oneOf('server', 'doctor'), timestamp: number });

function latencyQuality(user: Side | 'other', latency: number, online: boolean): LatencyRecord['latencyStatus'] {
  const good = user === 'server' ? 100 : 200;
  if (!online || latency >= 2 * good) return 'BAD';
  return latency < good ? 'GOOD' : 'MODERATE';
}

/** Measures how quickly the server and the doctor answer, and lets the doctor measure the patient. */
export class StatsMonitor {
  readonly refId = uuid();
  private readonly socket: Emitter;
  private readonly stats = {
    server: { latency: _initialLatency, lastResponse: 0 },
    doctor: { latency: _initialLatency, lastResponse: 0 },
  };
  /** By token. */
  private readonly connectionData = new Map<string, ConnectionData>();
  private readonly connectionStatus = new Map<string, LatencyRecord>();
  private newStatListener?: (status: LatencyRecord) => void;
  private connDataUpd?: (sides: ConnectionData) => void;
  private timer?: ReturnType<typeof setInterval>;

  constructor(socket: Emitter) {
    this.socket = socket;
  }

  /** Pings for one patient record at a time. */
  start(token: string): void {
    clearInterval(this.timer);
    this.timer = setInterval(() => this.ping(token), _updateInterval);
    this.ping(token);
  }

  stop(): void {
    clearInterval(this.timer);
    this.newStatListener = undefined;
    this.connDataUpd = undefined;
  }

  /** The first hears changes of the whole, the second both sides at every ping. One that isn't given stays. */
  onNewStat(newStatListener = this.newStatListener, connDataUpd = this.connDataUpd): void {
    this.newStatListener = newStatListener;
    this.connDataUpd = connDataUpd;
  }

  onPing = (payload: unknown): void => {
    const ping = doctorsPing(payload);
    if (ping) this.socket.emit('tokenpong', { ...ping, ponguser: USER, appVersion: appVersions.internalVersion });
  };

  onPong = (payload: unknown): void => {
    const answer = pong(payload);
    if (answer?.refId !== this.refId) return;
    const latency = (Date.now() - answer.timestamp) / 2;
    if (latency <= responseTolerance) this.stats[answer.ponguser] = { latency, lastResponse: Date.now() };
  };

  private ping(token: string): void {
    const ping = { token, user: 'patient', appVersion: appVersions.internalVersion, refId: this.refId };
    // Stored up until the connection is back, it would measure the cut.
    if (this.socket.connected) this.socket.emit('tokenping', { ...ping, timestamp: Date.now() });

    const before = this.connectionData.get(token);
    const [server, doctor] = [this.statusOf('server'), this.statusOf('doctor')];
    this.connectionData.set(token, { server, doctor });
    this.connDataUpd?.({ server, doctor });

    const online = server.online && doctor.online;
    const whole = { online, latencyStatus: latencyQuality('other', Math.max(server.latency, doctor.latency), online) };
    const reported = this.connectionStatus.get(token) ?? { online: false, latencyStatus: 'BAD' };
    const isNew = differs(whole, reported) || differs(server, before?.server) || differs(doctor, before?.doctor);
    if (!isNew || !this.newStatListener) return;
    this.connectionStatus.set(token, whole);
    this.newStatListener(whole);
  }

  private statusOf(user: Side): SideStatus {
    const { latency, lastResponse } = this.stats[user];
    const online = Date.now() - lastResponse <= responseTolerance;
    return { user, online, latency, latencyStatus: latencyQuality(user, latency, online) };
  }
}

const differs = (one: LatencyRecord, other?: LatencyRecord) =>
  one.online !== other?.online || one.latencyStatus !== other.latencyStatus;
