import { openApp } from '@test/openApp';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';

import { App } from '../App';

it('sends no requests for the account from a blocked version', async () => {
  await signIn();
  await sandbox.post('/version', { version: 20250732 });
  await sandbox.addFault({ path: '/api/version', delay: 500 });
  await sandbox.delete('/calls');
  render(<App />);
  expect(await screen.findByText('Update Required')).toBeVisible();
  expect(await sandbox.getRequests('/api/patient')).toEqual([]);
});

it('opens after a timeout, and blocks the app when a late response requires a newer version', async () => {
  act(() => store.dispatch(System.SystemReset()));
  await sandbox.post('/version', { version: 20250732 });
  await sandbox.addFault({ path: '/api/version', delay: 5000, times: 2 });
  await openApp();
  expect(screen.queryByText('Update Required')).toBeNull();
  expect(await screen.findByText('Update Required')).toBeVisible();
});

it('shows that the app store has a newer version, and opens its page there', async () => {
  await sandbox.post('/version', { version: 20250731 });
  await sandbox.post('/store', { version: '9.16.0' });
  act(() => store.dispatch(System.SystemReset()));
  await openApp();
  const openWindow = jest.spyOn(window, 'open').mockReturnValue(null);
  await userEvent.click(await screen.findByText('App Update Available'));
  expect(openWindow).toHaveBeenCalledWith(expect.stringContaining('/store/apps/details'), '_blank', 'noopener');
});
