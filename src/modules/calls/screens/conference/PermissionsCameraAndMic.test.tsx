/*
 * Checks what happens to a call when the phone grants the camera but denies the microphone. Both
 * tests share the mocked permissions: the first renders the component alone, the second opens the
 * conference route with an accepted call and then lets the doctor ring again.
 */
import { openComponent, openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen } from '@testing-library/react';

import { openSettings } from '@/platform/device/permissions';

import { acceptCall, findStoredCall, ringIfAllowed } from '../../ringing';
import { PermissionsCameraAndMic } from './PermissionsCameraAndMic';

jest.mock('@/platform/device/permissions', () => ({
  // A single denied permission is enough for these tests, and the request below is denied too, so
  // asking again changes nothing.
  checkPermission: async (permission: string) => (permission === 'camera' ? 'granted' : 'denied'),
  requestPermission: async () => 'denied',
  openSettings: jest.fn(),
}));

it('shows a button for the settings instead of the call if access to the microphone is denied', async () => {
  const startCall = jest.fn();
  openComponent(() => <PermissionsCameraAndMic onGranted={startCall}>The call</PermissionsCameraAndMic>);
  await screen.findByText(/enable camera and microphone/);
  await press('Open Settings');

  expect(openSettings).toHaveBeenCalled();
  expect(startCall).not.toHaveBeenCalled();
  expect(screen.queryByText('The call')).toBeNull();
});

it('rings when the doctor calls again after the patient could not join without the microphone', async () => {
  const { token } = (await signIn()).records.own;
  const call = { token, channelid: 'one', call_start: new Date().toISOString() };
  acceptCall(call);
  openRoute('Flow__Calls/Conference', call);
  await screen.findByText(/is trying to call you/);
  await ringIfAllowed(call, { hasDoctorJustRung: true });
  // The call was accepted above, so its status has to change back. A missing call gives undefined
  // and fails here.
  expect(findStoredCall(token)?._STATUS).toBe('ringing');
});
