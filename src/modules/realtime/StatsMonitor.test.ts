import { StatsMonitor } from './StatsMonitor';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

it.each([
  [150, 300, 'GOOD', 'GOOD', 'GOOD'],
  [250, 300, 'MODERATE', 'GOOD', 'GOOD'],
  [150, 500, 'GOOD', 'MODERATE', 'MODERATE'],
  [500, 900, 'BAD', 'BAD', 'BAD'],
])('judges round trips of %d and %d ms as %s and %s, together %s', (toServer, toDoctor, server, doctor, whole) => {
  const [emit, onWhole, onSides] = [jest.fn(), jest.fn(), jest.fn()];
  const socket = { emit, connected: true };
  const monitor = new StatsMonitor(socket);
  monitor.onNewStat(onWhole, onSides);
  monitor.start('first');
  monitor.start('token');
  expect(onWhole).toHaveBeenLastCalledWith({ online: false, latencyStatus: 'BAD' });

  const { refId } = monitor;
  monitor.onPong({ refId, ponguser: 'server', timestamp: Date.now() - toServer });
  monitor.onPong({ refId, ponguser: 'doctor', timestamp: Date.now() - toDoctor });
  monitor.onPong({ refId: 'another', ponguser: 'doctor', timestamp: Date.now() });
  jest.advanceTimersByTime(5000);
  expect(emit.mock.calls.map(([, ping]) => ping.token)).toEqual(['first', 'token', 'token']);
  expect(onSides.mock.lastCall).toMatchObject([
    { server: { latencyStatus: server }, doctor: { latencyStatus: doctor } },
  ]);
  expect(onWhole).toHaveBeenLastCalledWith({ online: true, latencyStatus: whole });

  socket.connected = false;
  jest.advanceTimersByTime(25_000);
  expect(onWhole).toHaveBeenLastCalledWith({ online: false, latencyStatus: 'BAD' });
  expect(emit).toHaveBeenCalledTimes(3);
});
