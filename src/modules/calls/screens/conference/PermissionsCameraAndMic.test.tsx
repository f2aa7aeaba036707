import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { screen } from '@testing-library/react';

import { openSettings } from '@/platform/device/permissions';

import { PermissionsCameraAndMic } from './PermissionsCameraAndMic';

jest.mock('@/platform/device/permissions', () => ({
  checkPermission: async (permission: string) => (permission === 'camera' ? 'granted' : 'denied'),
  requestPermission: async () => 'denied',
  openSettings: jest.fn(),
}));

it('starts no call without the microphone, and leads to the settings', async () => {
  const start = jest.fn();
  openComponent(() => <PermissionsCameraAndMic onGranted={start}>The call</PermissionsCameraAndMic>);
  await screen.findByText(/enable camera and microphone/);
  await press('Open Settings');

  expect(openSettings).toHaveBeenCalled();
  expect(start).not.toHaveBeenCalled();
  expect(screen.queryByText('The call')).toBeNull();
});
