import { control } from '@test/control';
import { openApp } from '@test/openApp';
import { signIn } from '@test/signIn';
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';

import { App } from '../App';

it('sends no requests for the account from a blocked version', async () => {
  await signIn();
  await control.post('/version', { version: 20250732 });
  await control.fault({ path: '/api/version', delay: 500 });
  await control.delete('/calls');
  render(<App />);
  expect(await screen.findByText('Update Required')).toBeVisible();
  expect(await control.calls('/api/patient')).toEqual([]);
});

it('opens after a timeout, and blocks the app when a late response requires a newer version', async () => {
  act(() => store.dispatch(System.SystemReset()));
  await control.post('/version', { version: 20250732 });
  await control.fault({ path: '/api/version', delay: 5000, times: 2 });
  await openApp();
  expect(screen.queryByText('Update Required')).toBeNull();
  expect(await screen.findByText('Update Required')).toBeVisible();
});

it('shows that the app store has a newer version, and opens its page there', async () => {
  await control.post('/version', { version: 20250731 });
  await control.post('/store', { version: '9.16.0' });
  act(() => store.dispatch(System.SystemReset()));
  await openApp();
  const openWindow = jest.spyOn(window, 'open').mockReturnValue(null);
  await userEvent.click(await screen.findByText('App Update Available'));
  expect(openWindow).toHaveBeenCalledWith(expect.stringContaining('/store/apps/details'), '_blank', 'noopener');
});
