import { installFakeClock } from '@test/clock';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';

import { SocketContext } from '@/modules/realtime/SocketContext';

import { useWaitingRoom, WaitingRoomProvider } from './WaitingRoomProvider';

it('tells of one queued consultation every five minutes, until it is replaced or served', async () => {
  const clock = installFakeClock();
  const sent: string[] = [];
  const live = { socket: { emit: (event: string, { token }: { token: string }) => sent.push(`${event} ${token}`) } };
  const store = legacy_createStore((_, { type }) => {
    const today = { virtualconsult: true, status: type === 'serve' ? 'Serving' : 'Queued' };
    return { EventsList: { now: { A: today, B: today }, future: {}, moveRequests: {} } };
  });
  const { result } = renderHook(useWaitingRoom, {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <SocketContext value={live as never}>
          <WaitingRoomProvider>{children}</WaitingRoomProvider>
        </SocketContext>
      </Provider>
    ),
  });

  act(() => result.current.addAppointment({ token: 'A', pqeid: '1' }));
  await clock.advance(599_000);
  act(() => result.current.addAppointment({ token: 'B', pqeid: '2' }));
  act(() => void store.dispatch({ type: 'serve' }));
  await clock.advance(600_000);
  expect(sent).toEqual([
    'waitcall_enter A',
    'waitcall_enter A',
    'waitcall_exit A',
    'waitcall_enter B',
    'waitcall_exit B',
  ]);
});
