import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { BreakpointContext, BreakpointProvider } from '@/core/layout/BreakpointProvider';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';

import { FirebaseUser } from './FirebaseUser';
import { UUIDCache } from './UUIDCache';

const renderServices = (services: ReactNode) => render(<Provider store={store}>{services}</Provider>);

it('gives each installation an id, and reports the current user to analytics', async () => {
  const getReportedUsers = async () => {
    const reports = await sandbox.get<{ kind: string; userId: string }[]>('/insight');
    return reports.filter(({ kind }) => kind === 'analytics-user').map(({ userId }) => userId);
  };
  const waitForNewId = () => act(() => jest.advanceTimersByTime(2000));

  jest.useFakeTimers();
  renderServices([<UUIDCache key="uuid" />, <FirebaseUser key="user" />]);
  expect(store.getState().System.uuid).toBe('');
  waitForNewId();
  const firstId = store.getState().System.uuid;
  act(() => store.dispatch(System.SystemReset()));
  waitForNewId();
  const secondId = store.getState().System.uuid;
  waitForNewId();
  jest.useRealTimers();
  const { accountid } = await act(() => signIn());

  expect(firstId).toMatch(/^[\da-f-]{36}$/);
  expect(secondId).not.toBe(firstId);
  const expectedUsers = ['', '', firstId, secondId, accountid];
  await waitFor(async () => expect((await getReportedUsers()).sort()).toEqual(expectedUsers.sort()));
});

it.each([
  [575, 'small'],
  [576, 'medium'],
  [767, 'medium'],
  [768, 'large'],
])('a window with a width of %i pixels has the breakpoint "%s"', (width, name) => {
  jest.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(width);
  render(
    <BreakpointProvider>
      <BreakpointContext.Consumer>{(breakpoint) => breakpoint}</BreakpointContext.Consumer>
    </BreakpointProvider>,
  );
  fireEvent(window, new Event('resize'));
  expect(screen.getByText(name)).toBeVisible();
});
