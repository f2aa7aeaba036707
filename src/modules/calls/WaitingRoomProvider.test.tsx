import { installFakeClock } from '@test/clock';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';

import { SocketContext } from '@/modules/realtime/SocketContext';

import { useWaitingRoom, WaitingRoomProvider } from './WaitingRoomProvider';

it('reports every five minutes that the patient is waiting, until another appointment is added or the doctor is ready', async () => {
  const clock = installFakeClock();
  const sentEvents: string[] = [];
  const socket = {
    emit: (eventName: string, { token }: { token: string }) => sentEvents.push(`${eventName} ${token}`),
  };
  const store = legacy_createStore((_, { type }) => {
    const appointment = { virtualconsult: true, status: type === 'serve' ? 'Serving' : 'Queued' };
    return { EventsList: { now: { A: appointment, B: appointment }, future: {}, moveRequests: {} } };
  });
  const { result } = renderHook(useWaitingRoom, {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <SocketContext value={{ socket } as never}>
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
  expect(sentEvents).toEqual([
    'waitcall_enter A',
    'waitcall_enter A',
    'waitcall_exit A',
    'waitcall_enter B',
    'waitcall_exit B',
  ]);
});
