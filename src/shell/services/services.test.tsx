import { control } from '@test/control';
import { signIn } from '@test/signIn';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { BreakpointContext, BreakpointProvider } from '@/core/layout/BreakpointProvider';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';

import { FirebaseUser } from './FirebaseUser';
import { UUIDCache } from './UUIDCache';

const start = (services: ReactNode) => render(<Provider store={store}>{services}</Provider>);

it('names the installation, and reports whoever uses the app', async () => {
  const users = async () =>
    (await control.get<{ kind: string; userId: string }[]>('/insight'))
      .filter(({ kind }) => kind === 'analytics-user')
      .map(({ userId }) => userId);
  const passTime = () => act(() => jest.advanceTimersByTime(2000));

  jest.useFakeTimers();
  start([<UUIDCache key="uuid" />, <FirebaseUser key="user" />]);
  expect(store.getState().System.uuid).toBe('');
  passTime();
  const first = store.getState().System.uuid;
  act(() => store.dispatch(System.SystemReset()));
  passTime();
  const second = store.getState().System.uuid;
  passTime();
  jest.useRealTimers();
  const { accountid } = await act(() => signIn());

  expect(first).toMatch(/^[\da-f-]{36}$/);
  expect(second).not.toBe(first);
  await waitFor(async () => expect((await users()).sort()).toEqual(['', '', first, second, accountid].sort()));
});

it.each([
  [575, 'small'],
  [576, 'medium'],
  [767, 'medium'],
  [768, 'large'],
])('calls a window %i wide %s', (width, name) => {
  jest.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(width);
  render(
    <BreakpointProvider>
      <BreakpointContext.Consumer>{(breakpoint) => breakpoint}</BreakpointContext.Consumer>
    </BreakpointProvider>,
  );
  fireEvent(window, new Event('resize'));
  expect(screen.getByText(name)).toBeVisible();
});
