import { openApp, waitForRoute } from '@test/openApp';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { settings } from '@/core/config';

import { App } from '../App';

jest.mock('@/platform/device/device', () => ({
  ...jest.requireActual('@/platform/device/device'),
  systemVersion: '25',
}));

it('warns the patient on a phone with an old system until the deadline', async () => {
  await signIn();
  await sandbox.post('/clock', { set: '2025-09-01T00:00:00Z' });
  await openApp();
  await userEvent.click(await screen.findByText('Important announcement. Please read.'));
  await waitForRoute('WarningScreen');
  expect(await screen.findByText('Android 8.0 - Oreo (26)')).toBeVisible();
});

it('blocks the app after the deadline, and links to the web portal', async () => {
  await sandbox.post('/clock', { set: '2025-09-30T00:00:00Z' });
  render(<App />);
  expect(await screen.findByRole('heading', { name: 'Update Required' })).toBeVisible();
  expect(screen.getByText('Android 7.1 - Nougat (25)')).toBeVisible();

  const openWindow = jest.spyOn(window, 'open').mockReturnValue(null);
  await userEvent.setup().click(screen.getByRole('link', { name: /^Tessaline Portal/ }));
  expect(await screen.findByText('Text has been copied to your clipboard.')).toBeVisible();
  await waitFor(() => expect(openWindow).toHaveBeenCalledWith(`${settings.publicSiteURL}portal`, '_blank', 'noopener'));
});
