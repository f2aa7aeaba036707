import { openComponent, openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

import { openSettings } from '@/platform/device/permissions';

import { acceptCall, letRing, storedCall } from '../../ringing';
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

it('lets the doctor ring again for a call that can’t be joined without them', async () => {
  const { token } = (await signIn()).records.own;
  const call = { token, channelid: 'one', call_start: new Date().toISOString() };
  acceptCall(call);
  openRoute('Flow__Calls/Conference', call);
  await screen.findByText(/is trying to call you/);
  await letRing(call, true);
  expect(storedCall(token)?._STATUS).toBe('ringing');
});
