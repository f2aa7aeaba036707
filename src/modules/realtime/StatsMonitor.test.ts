import { StatsMonitor } from './StatsMonitor';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

it.each([
  { serverMs: 150, doctorMs: 300, server: 'GOOD', doctor: 'GOOD', overall: 'GOOD' },
  { serverMs: 250, doctorMs: 300, server: 'MODERATE', doctor: 'GOOD', overall: 'GOOD' },
  { serverMs: 150, doctorMs: 500, server: 'GOOD', doctor: 'MODERATE', overall: 'MODERATE' },
  { serverMs: 500, doctorMs: 900, server: 'BAD', doctor: 'BAD', overall: 'BAD' },
])(
  'reports the connection as $overall if the server responds after $serverMs ms and the doctor after $doctorMs ms',
  ({ serverMs, doctorMs, server, doctor, overall }) => {
    const emit = jest.fn();
    const onOverallStatus = jest.fn();
    const onResponderStatuses = jest.fn();
    const socket = { emit, connected: true };
    const monitor = new StatsMonitor(socket);
    monitor.onNewStat(onOverallStatus, onResponderStatuses);
    monitor.start('previousToken');
    monitor.start('token');
    expect(onOverallStatus).toHaveBeenLastCalledWith({ online: false, latencyStatus: 'BAD' });

    const { refId } = monitor;
    monitor.onPong({ refId, ponguser: 'server', timestamp: Date.now() - serverMs });
    monitor.onPong({ refId, ponguser: 'doctor', timestamp: Date.now() - doctorMs });
    monitor.onPong({ refId: 'anotherPhone', ponguser: 'doctor', timestamp: Date.now() });
    jest.advanceTimersByTime(5000);
    expect(emit.mock.calls.map(([, ping]) => ping.token)).toEqual(['previousToken', 'token', 'token']);
    expect(onResponderStatuses.mock.lastCall).toMatchObject([
      { server: { latencyStatus: server }, doctor: { latencyStatus: doctor } },
    ]);
    expect(onOverallStatus).toHaveBeenLastCalledWith({ online: true, latencyStatus: overall });

    socket.connected = false;
    jest.advanceTimersByTime(25_000);
    expect(onOverallStatus).toHaveBeenLastCalledWith({ online: false, latencyStatus: 'BAD' });
    expect(emit).toHaveBeenCalledTimes(3);
  },
);
