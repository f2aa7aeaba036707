import { control } from '@test/control';
import { openApp } from '@test/openApp';
import { signIn } from '@test/signIn';
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';

import { App } from '../App';

it('lets an outdated build ask for nothing of the account', async () => {
  await signIn();
  await control.post('/version', { version: 20250732 });
  await control.fault({ path: '/api/version', delay: 500 });
  await control.delete('/calls');
  render(<App />);
  expect(await screen.findByText('Update Required')).toBeVisible();
  expect(await control.calls('/api/patient')).toEqual([]);
});

it('opens when the answer is long in coming, and closes when that needs a newer build', async () => {
  act(() => store.dispatch(System.SystemReset()));
  await control.post('/version', { version: 20250732 });
  await control.fault({ path: '/api/version', delay: 5000, times: 2 });
  await openApp();
  expect(screen.queryByText('Update Required')).toBeNull();
  expect(await screen.findByText('Update Required')).toBeVisible();
});

it('tells of a newer build in the store, and leads there', async () => {
  await control.post('/version', { version: 20250731 });
  await control.post('/store', { version: '9.16.0' });
  act(() => store.dispatch(System.SystemReset()));
  await openApp();
  const open = jest.spyOn(window, 'open').mockReturnValue(null);
  await userEvent.click(await screen.findByText('App Update Available'));
  expect(open).toHaveBeenCalledWith(expect.stringContaining('/store/apps/details'), '_blank', 'noopener');
});
